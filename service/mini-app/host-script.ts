/** What the page around the mini app does: plain script text, since the page has no other. */
export const hostScript = (themes: Record<"dark" | "light", string>) => `(function () {
  var themes = ${JSON.stringify(themes)};
  var homeBarHeight = 34;
  var frame = document.querySelector("iframe");
  var appOrigin = new URL(frame.src).origin;
  var theme = document.querySelector("[name=theme]");
  var hasHomeBar = false;
  function element(id) {
    return document.getElementById(id);
  }

  function tell(eventType, eventData) {
    if (!frame.isConnected) return;
    frame.contentWindow.postMessage(JSON.stringify({ eventType: eventType, eventData: eventData }), appOrigin);
  }
  function tellTheme() {
    document.documentElement.style.colorScheme = theme.value;
    tell("theme_changed", { theme_params: { bg_color: themes[theme.value] } });
  }
  function tellSafeArea() {
    tell("safe_area_changed", { top: 0, bottom: hasHomeBar ? homeBarHeight : 0, left: 0, right: 0 });
  }
  function say(text, url) {
    element("asked").textContent = text;
    if (!url) return;
    var link = document.createElement("a");
    link.href = link.textContent = /^https?:/.test(url) ? url : "about:blank";
    link.target = "_blank";
    element("asked").append(link);
  }

  var answers = {
    web_app_request_theme: tellTheme,
    web_app_request_safe_area: tellSafeArea,
    web_app_request_content_safe_area: function () {
      tell("content_safe_area_changed", { top: 0, bottom: 0, left: 0, right: 0 });
    },
    web_app_setup_back_button: function (data) {
      element("back").hidden = !data.is_visible;
      element("close").hidden = data.is_visible;
    },
    web_app_setup_settings_button: function (data) {
      element("settings").hidden = !data.is_visible;
    },
    web_app_set_header_color: function (data) {
      document.querySelector("header").style.background = data.color;
    },
    web_app_set_background_color: function (data) {
      document.querySelector(".window").style.background = data.color;
    },
    web_app_open_link: function (data) {
      say("The app asks to open ", data.url);
    },
    web_app_close: function () {
      say("The app asks to be closed.");
    },
  };
  addEventListener("message", function (event) {
    if (!frame.isConnected || event.origin !== appOrigin || event.source !== frame.contentWindow) return;
    var message = JSON.parse(event.data);
    var answer = answers[message.eventType];
    if (answer) answer(message.eventData);
  });

  element("back").onclick = function () {
    tell("back_button_pressed");
  };
  element("settings").onclick = function () {
    tell("settings_button_pressed");
  };
  element("close").onclick = function () {
    document.querySelector(".window").remove();
    say("Telegram has closed the app.");
  };
  element("theme").onclick = function () {
    theme.value = theme.value === "dark" ? "light" : "dark";
    tellTheme();
  };
  element("safe-area").onclick = function () {
    hasHomeBar = !hasHomeBar;
    tellSafeArea();
  };
  document.documentElement.style.colorScheme = theme.value;
})();`;
