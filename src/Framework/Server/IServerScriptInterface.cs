namespace Quorvell.Server;

/// <summary>
/// Calls the server's functions by name and returns their answers as text. Currently unused: the game calls
/// <c>PlayFabServerScriptAdapter</c> directly.
/// </summary>
public interface IServerScriptInterface
{
    Task<string> ExecuteAzureFunctionAsync(string _functionName, object _params, bool _recordAsEvent);

    /// <summary>Calls a function whose name has a prefix, such as "Standard-PurchaseItem".</summary>
    Task<string> ExecuteFunctionAsync(
        string _functionName, Dictionary<string, object> _arguments, Version _version, CancellationToken _cancel);
}
