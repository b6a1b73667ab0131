/*
 * Adds only a distinct type to Exception, so callers can catch it separately.
 */
namespace Quorvell.SaveData;

public sealed class ProfileSerialiserException : Exception
{
    public ProfileSerialiserException() { }

    public ProfileSerialiserException(string _message) : base(_message) { }
}
