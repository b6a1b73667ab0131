/*
 * Fills the static hooks that text, storage, logging and hyphenation go through, so ConnectTextsTo
 * has to run before code relies on them. The hooks hold a single world: a later call replaces the
 * store and the label search with those of the new world.
 */
using Korvu.Engine.Storage;
using LocalisationOverrides;

namespace Korvu.Game.UI;

public static class LocalisationSetup
{
    public static void ConnectTextsTo(World world)
    {
        SaveSystem.Store = new PreferencesStore(world.Preferences);
        Debug.Info = Log.Info;
        Debug.Warning = Log.Warning;
        Debug.Error = Log.Error;
        TextStyle.RegisterFontOverrides();
        Engine.Text.TextLayout.FindHyphenPositions = Words.Hyphenation.FindHyphenPositions;
        // Labels are looked up at each call, so ones added later are refreshed too. ToList
        // completes the search before the first Refresh runs.
        LocManager.RefreshLabels = () =>
        {
            foreach (var label in world.FindAll<UILocLabelBase>().ToList())
                label.Refresh();
        };
    }

    class PreferencesStore(Preferences preferences) : IPreferencesStore
    {
        public int GetInt(string key, int defaultValue) => preferences.GetInt(key, defaultValue);

        public void SetInt(string key, int value) => preferences.SetInt(key, value);

        public string GetString(string key, string defaultValue) => preferences.GetString(key, defaultValue);

        public void SetString(string key, string value) => preferences.SetString(key, value);

        public void Save() => preferences.Save();
    }
}
