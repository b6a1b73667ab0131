/*
 * Passes reads and writes on to Store, so that the program can choose where values are kept. For a
 * saved language to be found, Store must be replaced before the texts are first used, because
 * LocManager reads the language then. The default MemoryStore loses its values when the program
 * ends.
 */
namespace LocalisationOverrides;

/// <summary>Stores values by key. Currently only used for the selected language.</summary>
public static class SaveSystem
{
    public static IPreferencesStore Store { get; set; } = new MemoryStore();

    public static int GetInt(string key, int defaultValue) => Store.GetInt(key, defaultValue);

    public static void SetInt(string key, int value) => Store.SetInt(key, value);

    public static string GetString(string key, string defaultValue) => Store.GetString(key, defaultValue);

    public static void SetString(string key, string value) => Store.SetString(key, value);

    public static void Save() => Store.Save();

    /// <summary>For tools and tests.</summary>
    class MemoryStore : IPreferencesStore
    {
        readonly Dictionary<string, object> values = [];

        /// <summary>
        /// A missing key and a value of another type both give null here, and therefore the
        /// default.
        /// </summary>
        public int GetInt(string key, int defaultValue) => values.GetValueOrDefault(key) as int? ?? defaultValue;

        public void SetInt(string key, int value) => values[key] = value;

        public string GetString(string key, string defaultValue) =>
            values.GetValueOrDefault(key) as string ?? defaultValue;

        public void SetString(string key, string value) => values[key] = value;

        public void Save() { }
    }
}
