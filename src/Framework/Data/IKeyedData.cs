/*
 * Reads and writes single values by a text key, with a default for reading.
 */
namespace Quorvell.Data;

public interface IKeyedData
{
    bool ContainsKey(string _key);

    bool DeleteKey(string _key);

    void ClearKeys();

    int ReadKeyedInt(string _key, int _defaultValue = 0);

    float ReadKeyedFloat(string _key, float _defaultValue = 0);

    string ReadKeyedString(string _key, string _defaultValue = "");

    bool ReadKeyedBool(string _key, bool _defaultValue = false);

    /// <summary>
    /// The type of the argument picks the overload: 1 goes to the int version, 1f to the float
    /// version.
    /// </summary>
    bool WriteKey(string _key, int _value);

    bool WriteKey(string _key, float _value);

    bool WriteKey(string _key, string _value);

    bool WriteKey(string _key, bool _value);
}
