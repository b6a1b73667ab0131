/*
 * Stores a profile as UTF-8 JSON text. The base class handles the streams and rejects blank text,
 * while a subclass converts between the profile and the JSON. JsonUtilityProfileSerialiser does
 * this with a shared JsonUtilityProcessor.
 */
using System.Text;
using Quorvell.Data;

namespace Quorvell.SaveData;

/// <summary>Currently unused: the server stores the player's data.</summary>
public abstract class JsonProfileSerialiser : IProfileSerialiser
{
    public bool SerialiseProfile(Stream _output, DataProfile _toSerialise)
    {
        var json = GetProfileJSON(_toSerialise);
        // Returning before the writer exists leaves the output unwritten and still open.
        if (string.IsNullOrWhiteSpace(json))
            return false;
        // Disposing the writer flushes the text and closes the caller's stream. The byte order
        // mark written here is skipped by the reader when loading.
        using var writer = new StreamWriter(_output, new UTF8Encoding(encoderShouldEmitUTF8Identifier: true));
        writer.Write(json);
        return true;
    }

    public bool DeserialiseProfile(Stream _input, DataProfile _toFill)
    {
        using var reader = new StreamReader(_input, Encoding.UTF8);
        var json = reader.ReadToEnd();
        // Blank input returns false and leaves the profile as it was.
        return !string.IsNullOrWhiteSpace(json) && DeserialiseFromJSON(json, _toFill);
    }

    protected abstract string GetProfileJSON(DataProfile _toSerialise);

    protected abstract bool DeserialiseFromJSON(string _data, DataProfile _toFill);
}

public sealed class JsonUtilityProfileSerialiser : JsonProfileSerialiser
{
    static readonly JsonUtilityProcessor JsonProcessor = new();

    protected override string GetProfileJSON(DataProfile _toSerialise) => JsonProcessor.SerialiseObject(_toSerialise);

    protected override bool DeserialiseFromJSON(string _data, DataProfile _toFill)
    {
        // Fills the object it is given, so the caller's reference stays valid. Failure can only
        // show as an exception, as the result is always true.
        JsonProcessor.PopulateObject(_toFill, _data);
        return true;
    }
}
