const scrolls = (element: Element) =>
  element.scrollHeight > element.clientHeight && /auto|scroll/.test(getComputedStyle(element).overflowY);

/** Of a browser's page: what scrolls up and down with an element, itself included. */
export function scrollerAround(element: Element | null) {
  let scroller = element;
  while (scroller && !scrolls(scroller)) scroller = scroller.parentElement;
  return scroller as HTMLElement | null;
}
