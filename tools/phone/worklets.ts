// The second JavaScript world of a phone, in which animation callbacks run. Whatever they take along is copied, and
// functions that aren't worklets stay behind: calling one there ends the app. Browsers have one world and never notice.
import { readFileSync } from 'node:fs';
import vm from 'node:vm';
import type { AnyObject, AnyValue, World } from './world';

/**
 * With this setting of its own, the animation kit hands React what has settled, and forgets it. Fields then show their
 * first text again, and a sheet may be gone after the app was away.
 */
const HANDS_OVER = 'FORCE_REACT_RENDER_FOR_SETTLED_ANIMATIONS';

/** In milliseconds. */
const FRAME = 16;

/** Whether the kit is built as package.json wants it. Xcode may get it ready-made, with its own settings. */
function isHandingOver() {
  const { expo, reanimated } = JSON.parse(readFileSync('package.json', 'utf8')) as AnyObject;
  const isBuilt = expo?.autolinking?.ios?.buildFromSource?.includes('react-native-reanimated');
  return !isBuilt || reanimated?.staticFeatureFlags?.[HANDS_OVER] !== false;
}

export function createWorklets(app: World, onCrash: (error: unknown) => void) {
  const ui: World = vm.createContext({});
  const run = (world: World, code: string): AnyValue => vm.runInContext(code, world);
  /** What the native half keeps behind an object. */
  const behind = new WeakMap<object, AnyObject>();
  const copies = new Map([app, ui].map((world) => [world, new WeakMap<object, AnyValue>()]));
  const once = (world: World, data: object, build: () => AnyValue) => {
    const known = copies.get(world)!;
    if (!known.has(data)) known.set(data, build());
    return known.get(data);
  };
  const refTo = (world: World, data: AnyObject) => {
    const ref = run(world, '({ __serializableRef: true })');
    behind.set(ref, data);
    return ref;
  };

  function unpack(world: World, ref: AnyValue): AnyValue {
    if (ref === undefined) return undefined;
    const { kind, value, node } = behind.get(ref)!;
    const filled = (target: AnyObject) => {
      for (const [key, item] of Object.entries(value)) target[key] = unpack(world, item);
      return target;
    };
    switch (kind) {
      case 'value':
        return value;
      case 'expression':
        return run(world, 'RegExp')(value.source, value.flags);
      case 'array':
        return filled(run(world, '[]'));
      case 'object': {
        const copy = filled(run(world, '({})'));
        if (node) behind.set(copy, node);
        return copy;
      }
      case 'worklet':
        return once(world, value, () => world.__valueUnpacker(filled(run(world, '({})'))));
      case 'function':
        if (world === app) return value;
        return once(world, value, () => {
          const guard = world.__remoteFunctionUnpacker(value.name || String(value).slice(0, 80));
          behind.set(guard, { kind, value });
          return guard;
        });
      case 'shareable': {
        const { host, initial, hostDecorator, guestDecorator } = value;
        if (world === host)
          return once(world, value, () =>
            world.__shareableHostUnpacker(unpack(world, initial), unpack(world, hostDecorator)),
          );
        return once(world, value, () =>
          world.__shareableGuestUnpacker(2, refTo(world, { kind, value }), unpack(world, guestDecorator)),
        );
      }
    }
    throw new Error(`A worklet takes along what this test can't copy: ${kind}`);
  }

  const guarded = (work: () => AnyValue) => {
    try {
      const result = work();
      ui.__callMicrotasks?.();
      return result;
    } catch (error) {
      onCrash(error);
    }
  };
  const runNow = (ref: AnyValue) =>
    unpack(
      app,
      guarded(() => unpack(ui, ref)()),
    );
  const runSoon = (ref: AnyValue) =>
    void setTimeout(() => guarded(() => [unpack(ui, ref)].flat().forEach((job: () => void) => job())));

  const proxyOf = (world: World) => {
    const make = (kind: string) => (value: AnyValue) => refTo(world, { kind, value });
    const value = make('value');
    const nothing = value(undefined);
    const known: AnyObject = {
      loadUnpackers(...parts: string[]) {
        for (let index = 0; index < parts.length; index += 3) run(ui, `(${parts[index]}\n)()`);
      },
      createSerializableObject: (props: AnyObject, _isKept: boolean, source: object) =>
        refTo(world, { kind: 'object', value: { ...props }, node: source && behind.get(source) }),
      createSerializableLEGACY: (props: AnyObject, source: object) =>
        refTo(world, {
          kind: '__workletHash' in props || '__init' in props ? 'worklet' : 'object',
          value: props,
          node: source && behind.get(source),
        }),
      createSerializableArray: make('array'),
      createSerializableWorklet: make('worklet'),
      createSerializableInitializer: make('worklet'),
      createSerializableNonWorkletFunction: make('function'),
      createSerializableRegExp: (source: string, flags: string) =>
        refTo(world, { kind: 'expression', value: { source, flags } }),
      createSerializableNull: () => value(null),
      createSerializableUndefined: () => nothing,
      createShareable: (
        _host: AnyValue,
        initial: AnyValue,
        _isSync: boolean,
        hostDecorator: AnyValue,
        guestDecorator: AnyValue,
      ) => refTo(world, { kind: 'shareable', value: { host: ui, initial, hostDecorator, guestDecorator } }),
      scheduleOnRN(callee: AnyValue, args: AnyValue) {
        const values = args === undefined ? [] : unpack(app, args);
        setTimeout(() => unpack(app, callee)(...values));
      },
      scheduleOnUI: runSoon,
      scheduleOnRuntimeWithId: (_id: number, ref: AnyValue) => runSoon(ref),
      runOnUISync: runNow,
      runOnRuntimeSyncWithId: (_id: number, ref: AnyValue) => runNow(ref),
      getUIRuntimeHolder: Object,
      getUISchedulerHolder: Object,
    };
    return new Proxy(known, {
      get: (_, name: string) => known[name] ?? (/^createSerializable/.test(name) ? value : () => false),
    });
  };

  const frames: ((time: number) => void)[] = [];
  /** What animations have set, by the tag of the view. */
  const animated = new Map<number, AnyObject>();
  const eventHandlers: { ref: AnyValue; type: string }[] = [];
  const proxy = proxyOf(ui);
  Object.assign(ui, {
    global: ui,
    __RUNTIME_KIND: 2,
    __RUNTIME_NAME: 'UI',
    _WORKLET: true,
    __DEV__: false,
    __workletsModuleProxy: proxy,
    __nativeRequestAnimationFrame: (callback: (time: number) => void) => frames.push(callback),
    _getAnimationTimestamp: () => performance.now(),
    _maybeFlushUIUpdatesQueue() {},
    _updateProps(changes: { shadowNodeWrapper: object; updates: AnyObject }[]) {
      for (const { shadowNodeWrapper, updates } of changes) {
        const { tag } = behind.get(shadowNodeWrapper)!;
        animated.set(tag, { ...animated.get(tag), ...updates });
      }
    },
    _dispatchCommand() {},
  });
  for (const kind of ['String', 'Number', 'Boolean', 'Undefined', 'Null', 'Array', 'Object', 'Worklet', 'Initializer'])
    ui[`_createSerializable${kind}`] = proxy[`createSerializable${kind}`];
  const clock = setInterval(() => {
    // A frame dates from its beginning, before the touches that it answers.
    for (const callback of frames.splice(0)) guarded(() => callback(performance.now() - FRAME));
  }, FRAME);

  return {
    behind,
    animated,
    /** Tells the callbacks of gestures what fingers do. */
    touch(type: string, event: AnyObject) {
      for (const handler of eventHandlers)
        if (handler.type === type) guarded(() => unpack(ui, handler.ref)(0, run(ui, `(${JSON.stringify(event)})`)));
    },
    stop: () => clearInterval(clock),
    install() {
      app.__workletsModuleProxy = proxyOf(app);
      const known: AnyObject = {
        getStaticFeatureFlag: (name: string) => name === HANDS_OVER && isHandingOver(),
        registerEventHandler: (ref: AnyValue, type: string) => eventHandlers.push({ ref, type }),
        getSettledUpdates() {
          onCrash('React takes over what has settled');
          return [];
        },
      };
      app.__reanimatedModuleProxy = new Proxy(known, { get: (_, name: string) => known[name] ?? (() => 0) });
      return true;
    },
  };
}
