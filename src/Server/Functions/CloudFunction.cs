using Korvu.Server.Web;

namespace Korvu.Server.Functions;

/// <summary>
/// A function that the game calls by the name of its class, for the signed-in player. It receives and returns a text,
/// usually JSON.
/// </summary>
public abstract class CloudFunction
{
    public virtual int MaxParameterBytes => Calls.MaxRequestBytes;

    public abstract Task<string> RunAsync(string playerId, string parameter);
}
