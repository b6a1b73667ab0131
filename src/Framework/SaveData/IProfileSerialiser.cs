namespace Quorvell.SaveData;

/// <summary>Writes profiles in one format. False means that there was nothing to write or to read.</summary>
public interface IProfileSerialiser
{
    bool SerialiseProfile(Stream _output, DataProfile _toSerialise);

    bool DeserialiseProfile(Stream _input, DataProfile _toFill);
}
