package com.app.zelk;

import android.content.Intent;
import android.content.res.Configuration;
import android.graphics.Color;
import android.os.Bundle;
import android.webkit.WebSettings;
import androidx.core.view.WindowCompat;
import com.getcapacitor.BridgeActivity;
import java.util.regex.Matcher;
import java.util.regex.Pattern;

public class MainActivity extends BridgeActivity {

    @Override
    protected void onCreate(Bundle savedInstanceState) {
        // Android brings an ended app back with the link or notification that once opened it, and that was followed then.
        boolean isBack = savedInstanceState != null || (getIntent().getFlags() & Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0;
        if (isBack) setIntent(new Intent(Intent.ACTION_MAIN));
        super.onCreate(savedInstanceState);
    }

    @Override
    protected void load() {
        if (isWebViewTooOld()) {
            setContentView(com.getcapacitor.android.R.layout.no_webview);
            return;
        }
        super.load();
        // The pages reach behind the phone's bars, which Android does by itself only from version 15 on.
        WindowCompat.setDecorFitsSystemWindows(getWindow(), false);
        // Until the first page has drawn itself, the window shows through, which is light or dark as the page will be.
        bridge.getWebView().setBackgroundColor(Color.TRANSPARENT);
        takeTextSize(bridge.getWebView().getSettings());
    }

    @Override
    public void onConfigurationChanged(Configuration configuration) {
        // The web view learns from the theme whether the phone is in dark mode, and a theme stays as it was applied.
        getTheme().applyStyle(R.style.AppTheme_NoActionBar, true);
        super.onConfigurationChanged(configuration);
    }

    /**
     * The size of text that the user has set becomes the one that the pages measure in, as on an iPhone. By itself the web view
     * would enlarge every text, also where a page says how large it may become.
     */
    private void takeTextSize(WebSettings settings) {
        settings.setDefaultFontSize(settings.getDefaultFontSize() * settings.getTextZoom() / 100);
        settings.setTextZoom(100);
    }

    /** It couldn't run the app's scripts, and the splash screen would stay for ever. */
    private boolean isWebViewTooOld() {
        Matcher version = Pattern.compile("Chrome/(\\d+)").matcher(WebSettings.getDefaultUserAgent(this));
        return version.find() && Integer.parseInt(version.group(1)) < 110;
    }
}
