import type { BrowserContext, Page } from "@playwright/test";

/** Gives the pages that open from now on a microphone, which hears a quiet hum. */
export function plugInMicrophone(browser: BrowserContext | Page) {
  return browser.addInitScript(() => {
    Object.defineProperty(navigator.mediaDevices, "getUserMedia", {
      async value() {
        const sound = new AudioContext();
        const microphone = sound.createMediaStreamDestination();
        const hum = new OscillatorNode(sound, { frequency: 110 });
        hum.connect(microphone);
        hum.start();
        return microphone.stream;
      },
    });
  });
}

/** Has the user refuse the microphone to the pages that open from now on. */
export function refuseMicrophone(browser: BrowserContext | Page) {
  return browser.addInitScript(() => {
    Object.defineProperty(navigator.mediaDevices, "getUserMedia", {
      value: () => Promise.reject(new DOMException("Permission denied", "NotAllowedError")),
    });
  });
}
