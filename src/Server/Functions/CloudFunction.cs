using Korvu.Server.Web;

namespace Korvu.Server.Functions;

/// <summary>
/// Something that the game asks the server to do for the signed-in player. It is called by the name of its class, and
/// answers with a text, which is empty when there is nothing to tell.
/// </summary>
public abstract class CloudFunction
{
    /// <summary>Bytes that the parameter may have.</summary>
    public virtual int LargestParameter => Calls.LargestRequest;

    public abstract Task<string> RunAsync(string playerId, string parameter);
}
