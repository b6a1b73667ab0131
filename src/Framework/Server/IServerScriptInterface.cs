namespace Quorvell.Server;

/// <summary>Calls functions of the server by name. Currently unused.</summary>
public interface IServerScriptInterface
{
    Task<string> ExecuteAzureFunctionAsync(string _functionName, object _params, bool _recordAsEvent);

    /// <summary>The name starts with "Standard-" or "Entity-", as in "Standard-PurchaseItem".</summary>
    Task<string> ExecuteFunctionAsync(
        string _functionName, Dictionary<string, object> _arguments, Version _version, CancellationToken _cancel);
}
