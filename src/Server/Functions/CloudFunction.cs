using Korvu.Server.Web;

namespace Korvu.Server.Functions;

/// <summary>A function that the game calls by the name of the function's class.</summary>
public abstract class CloudFunction
{
    public virtual int MaxParameterBytes => CallRouter.MaxRequestBytes;

    public abstract Task<string> RunAsync(string playerId, string parameter);
}
