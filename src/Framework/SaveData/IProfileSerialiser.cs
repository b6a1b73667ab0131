/*
 * Contract for writing a profile to a stream and filling an existing one from it.
 */
namespace Quorvell.SaveData;

/// <summary>Currently unused.</summary>
public interface IProfileSerialiser
{
    bool SerialiseProfile(Stream _output, DataProfile _toSerialise);

    bool DeserialiseProfile(Stream _input, DataProfile _toFill);
}
