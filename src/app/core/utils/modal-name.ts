/** When a modal opens, tells screen readers its name: the modal's title or, without a title, its `aria-label`. */
export function nameModals(): void {
  document.addEventListener('ionModalWillPresent', ({ target }) => {
    const modal = target as HTMLIonModalElement;
    const dialog = modal.shadowRoot?.querySelector('[role=dialog]');
    // Ionic has moved the `aria-label` of the modal to this element.
    const label = dialog?.getAttribute('aria-label');
    const name = () => {
      const title = titleOf(modal);
      dialog?.setAttribute('aria-label', title || (label ?? ''));
      if (title) changes.disconnect();
    };
    // Some titles appear only after the modal has loaded its data: update the label then.
    const changes = new MutationObserver(name);
    changes.observe(modal, { childList: true, characterData: true, subtree: true });
    name();
  });
}

function titleOf(modal: HTMLElement): string {
  const titles = ['ion-title', 'h1', 'h2'].flatMap((kind) => [...modal.querySelectorAll(kind)]);
  const texts = titles.map((title) => title.textContent.trim());
  return texts.find(Boolean) ?? '';
}
