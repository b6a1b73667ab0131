using Korvu.Server.Web;

namespace Korvu.Server.Functions;

/// <summary>
/// A named function that the game calls for the signed-in player. Its name is the name of the class. The answer is a
/// text, which may be empty.
/// </summary>
public abstract class CloudFunction
{
    /// <summary>The maximum size of the parameter in bytes.</summary>
    public virtual int MaxParameterBytes => Calls.MaxRequestBytes;

    public abstract Task<string> RunAsync(string playerId, string parameter);
}
