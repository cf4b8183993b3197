import { Router } from 'express';
import { z } from 'zod';
import { accountOf, changeAccount } from './authenticate';
import { checked, Refusal } from '../refusals';
import { NewUserLake, Vote, type StateFile } from '../state';

const Key = z.string().max(200);
/** Null stands for a property that doesn't exist, so none holds it. */
const Value = z.object({ value: z.json().refine((value) => value !== null, 'A value is needed') });

const now = () => new Date().toISOString();

/** What an account keeps here: its properties, its own lakes and its votes. */
export function accountDataRouter(state: StateFile) {
  const router = Router();

  router.get('/ApplicationUserProperties', (request, response) => {
    response.json(accountOf(request, state).properties);
  });

  router
    .route('/ApplicationUserProperties/:key')
    .get((request, response) => {
      const property = accountOf(request, state).properties.find(({ key }) => key === request.params.key);
      if (!property) throw new Refusal(404, 'There is no such property.');
      response.json(property);
    })
    .put((request, response) => {
      const key = checked(Key, request.params.key);
      const { value } = checked(Value, request.body);
      const stored = changeAccount(request, state, (account, current) => {
        const updatedAt = now();
        const known = account.properties.find((property) => property.key === key);
        if (known) return Object.assign(known, { value, updatedAt });
        const added = {
          id: ++current.lastId,
          applicationUserId: account.id,
          key,
          value,
          createdAt: updatedAt,
          updatedAt,
        };
        account.properties.push(added);
        return added;
      });
      response.json(stored);
    })
    .delete((request, response) => {
      changeAccount(request, state, (account) => {
        const others = account.properties.filter(({ key }) => key !== request.params.key);
        if (others.length === account.properties.length) throw new Refusal(404, 'There is no such property.');
        account.properties = others;
      });
      response.status(204).end();
    });

  router.get('/ApplicationUserLakes', (request, response) => {
    response.json(accountOf(request, state).lakes);
  });

  router.post('/ApplicationUserLakes', (request, response) => {
    const sent = checked(NewUserLake, request.body);
    const stored = changeAccount(request, state, (account, current) => {
      const updatedAt = now();
      // The app sends a lake again when it missed the answer.
      const known = account.lakes.find(({ userLakeId }) => userLakeId === sent.userLakeId);
      if (known) return Object.assign(known, sent, { updatedAt });
      const added = { ...sent, id: ++current.lastId, lakeId: null, createdAt: updatedAt, updatedAt, status: 1 };
      account.lakes.push(added);
      return added;
    });
    response.json(stored);
  });

  // A deleted lake stays in the list: that tells the account's other devices.
  router.delete('/ApplicationUserLakes/:id', (request, response) => {
    changeAccount(request, state, (account) => {
      const lake = account.lakes.find(({ id }) => String(id) === request.params.id);
      if (!lake) throw new Refusal(404, 'There is no such lake.');
      Object.assign(lake, { status: 3, updatedAt: now() });
    });
    response.status(204).end();
  });

  router.post('/LakeFeatureVotes', (request, response) => {
    const vote = checked(Vote, request.body);
    changeAccount(request, state, ({ votes }) => {
      if (votes.some(({ lakeId, feature }) => lakeId === vote.lakeId && feature === vote.feature)) {
        throw new Refusal(409, 'This account has voted for that before.');
      }
      votes.push(vote);
    });
    response.status(201).json(vote);
  });

  return router;
}
