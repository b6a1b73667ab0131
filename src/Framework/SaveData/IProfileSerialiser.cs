namespace Quorvell.SaveData;

/// <summary>
/// Converts profiles to a file format and back. The methods return false if there is nothing to write or to read.
/// Currently unused: no profile is saved.
/// </summary>
public interface IProfileSerialiser
{
    bool SerialiseProfile(Stream _output, DataProfile _toSerialise);

    bool DeserialiseProfile(Stream _input, DataProfile _toFill);
}
