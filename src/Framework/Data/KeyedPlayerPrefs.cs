using Korvu.Engine.Storage;

namespace Quorvell.Data;

/// <summary>The player's preferences on this machine.</summary>
public sealed class KeyedPlayerPrefs : IKeyedData
{
    public static readonly KeyedPlayerPrefs Instance = new();

    KeyedPlayerPrefs() { }

    static Preferences Store => World.Current.Preferences;

    public bool ContainsKey(string _key) => Store.Has(_key);

    public bool DeleteKey(string _key)
    {
        var existed = Store.Has(_key);
        Store.Delete(_key);
        return existed;
    }

    public void ClearKeys() => Store.Clear();

    public int ReadKeyedInt(string _key, int _defaultValue = 0) => Store.GetInt(_key, _defaultValue);

    public float ReadKeyedFloat(string _key, float _defaultValue = 0) => Store.GetFloat(_key, _defaultValue);

    public string ReadKeyedString(string _key, string _defaultValue = "") => Store.GetString(_key, _defaultValue);

    public bool ReadKeyedBool(string _key, bool _defaultValue = false) =>
        Store.GetInt(_key, _defaultValue ? 1 : 0) != 0;

    public bool WriteKey(string _key, int _value)
    {
        Store.SetInt(_key, _value);
        return true;
    }

    public bool WriteKey(string _key, float _value)
    {
        Store.SetFloat(_key, _value);
        return true;
    }

    public bool WriteKey(string _key, string _value)
    {
        Store.SetString(_key, _value);
        return true;
    }

    public bool WriteKey(string _key, bool _value) => WriteKey(_key, _value ? 1 : 0);
}
