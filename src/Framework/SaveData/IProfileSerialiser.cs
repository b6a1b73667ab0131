namespace Quorvell.SaveData;

/// <summary>
/// Writes profiles in a file format, and reads them. The methods return false if there is nothing to write or to read.
/// Currently unused: the server stores the player's data.
/// </summary>
public interface IProfileSerialiser
{
    bool SerialiseProfile(Stream _output, DataProfile _toSerialise);

    bool DeserialiseProfile(Stream _input, DataProfile _toFill);
}
