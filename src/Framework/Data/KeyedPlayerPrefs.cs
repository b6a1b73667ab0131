/*
 * Puts keyed values into the preferences of the current world. The constructor is private, so
 * callers share Instance, which holds no data itself. Booleans are stored as the integers 0 and 1.
 */
using Korvu.Engine.Storage;

namespace Quorvell.Data;

/// <summary>Stores values on this machine, not in the player's account.</summary>
public sealed class KeyedPlayerPrefs : IKeyedData
{
    public static readonly KeyedPlayerPrefs Instance = new();

    KeyedPlayerPrefs() { }

    /// <summary>
    /// Looked up at each use, so a change of World.Current takes effect at once.
    /// </summary>
    static Preferences Preferences => World.Current.Preferences;

    public bool ContainsKey(string _key) => Preferences.Has(_key);

    public bool DeleteKey(string _key)
    {
        // This must be asked before the deletion, which would make the answer false.
        var existed = Preferences.Has(_key);
        Preferences.Delete(_key);
        return existed;
    }

    /// <summary>
    /// This also removes keys that other code has stored in the same preferences.
    /// </summary>
    public void ClearKeys() => Preferences.Clear();

    public int ReadKeyedInt(string _key, int _defaultValue = 0) => Preferences.GetInt(_key, _defaultValue);

    public float ReadKeyedFloat(string _key, float _defaultValue = 0) => Preferences.GetFloat(_key, _defaultValue);

    public string ReadKeyedString(string _key, string _defaultValue = "") =>
        Preferences.GetString(_key, _defaultValue);

    /// <summary>
    /// Any number other than 0 reads as true, for example a 5 written as an int.
    /// </summary>
    public bool ReadKeyedBool(string _key, bool _defaultValue = false) =>
        Preferences.GetInt(_key, _defaultValue ? 1 : 0) != 0;

    /// <summary>
    /// The result is true whenever the call returns, so it does not tell whether the value has
    /// changed.
    /// </summary>
    public bool WriteKey(string _key, int _value)
    {
        Preferences.SetInt(_key, _value);
        return true;
    }

    public bool WriteKey(string _key, float _value)
    {
        Preferences.SetFloat(_key, _value);
        return true;
    }

    public bool WriteKey(string _key, string _value)
    {
        Preferences.SetString(_key, _value);
        return true;
    }

    public bool WriteKey(string _key, bool _value) => WriteKey(_key, _value ? 1 : 0);
}
