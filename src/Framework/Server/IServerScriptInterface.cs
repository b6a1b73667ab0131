namespace Quorvell.Server;

/// <summary>
/// Calls the server's functions by name. Currently unused: the game calls <c>PlayFabServerScriptAdapter</c> directly.
/// </summary>
public interface IServerScriptInterface
{
    /// <summary>Returns the function's answer as text.</summary>
    Task<string> ExecuteAzureFunctionAsync(string _functionName, object _params, bool _recordAsEvent);

    Task<string> ExecuteFunctionAsync(
        string _functionName, Dictionary<string, object> _arguments, Version _version, CancellationToken _cancel);
}
