/*
 * Storage behind SaveSystem, whose getters take the value to return for a missing key.
 */
namespace LocalisationOverrides;

public interface IPreferencesStore
{
    int GetInt(string key, int defaultValue);
    void SetInt(string key, int value);
    string GetString(string key, string defaultValue);
    void SetString(string key, string value);
    void Save();
}
