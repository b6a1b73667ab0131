using System.Text;
using Quorvell.Data;

namespace Quorvell.SaveData;

/// <summary>
/// Writes and reads profiles as JSON. Derived classes choose how to convert a profile to JSON.
/// Currently unused: the server stores the player's data.
/// </summary>
public abstract class JsonProfileSerialiser : IProfileSerialiser
{
    public bool SerialiseProfile(Stream _output, DataProfile _toSerialise)
    {
        var text = GetProfileJSON(_toSerialise);
        if (string.IsNullOrWhiteSpace(text))
            return false;
        using var writer = new StreamWriter(_output, new UTF8Encoding(encoderShouldEmitUTF8Identifier: true));
        writer.Write(text);
        return true;
    }

    public bool DeserialiseProfile(Stream _input, DataProfile _toFill)
    {
        using var reader = new StreamReader(_input, Encoding.UTF8);
        var text = reader.ReadToEnd();
        return !string.IsNullOrWhiteSpace(text) && DeserialiseFromJSON(text, _toFill);
    }

    protected abstract string GetProfileJSON(DataProfile _toSerialise);

    protected abstract bool DeserialiseFromJSON(string _data, DataProfile _toFill);
}

/// <summary>Converts profiles with <see cref="JsonUtilityProcessor"/>.</summary>
public sealed class JsonUtilityProfileSerialiser : JsonProfileSerialiser
{
    static readonly JsonUtilityProcessor Json = new();

    protected override string GetProfileJSON(DataProfile _toSerialise) => Json.SerialiseObject(_toSerialise);

    protected override bool DeserialiseFromJSON(string _data, DataProfile _toFill)
    {
        Json.PopulateObject(_toFill, _data);
        return true;
    }
}
