/*
 * Offers two ways to call a server function. The ExecuteAzureFunction methods go through the
 * authentication context and take the plain function name; the generic ones pass the text to
 * ParseAnswer, which turns it into an object or throws. ExecuteFunctionAsync goes through the
 * client connection instead, takes a prefixed name and holds the shared update lock during the
 * call.
 */
using Newtonsoft.Json;
using Version = Quorvell.Server.Version;

namespace Korvu.Server.PlayFab;

/// <summary>Calls the server's functions by name.</summary>
public sealed class PlayFabServerScriptAdapter(PlayFabServerAdapter serverAdapter)
{
    /// <summary>Returns null if the call has failed or the answer is empty.</summary>
    public async Task<string?> ExecuteAzureFunctionAsync(string _functionName, object? _params,
        bool _generatePlayStreamEvent) =>
        await serverAdapter.Authentication.PlayFabAuthenticationContext.TryCallFunctionAsync(_functionName,
            _params) is { Length: > 0 } text ? text : null;

    /// <summary>
    /// Unlike the overload with parameters, this one turns a missing answer into an empty string.
    /// </summary>
    public async Task<string> ExecuteAzureFunctionAsync(string _functionName, bool _generatePlayStreamEvent) =>
        await serverAdapter.Authentication.PlayFabAuthenticationContext.TryCallFunctionAsync(_functionName) ?? "";

    /// <summary>
    /// A failed call arrives in ParseAnswer as null, so the caller gets an InvalidCastException and
    /// not the cause of the failure.
    /// </summary>
    public async Task<T> ExecuteAzureFunction<T>(string _functionName, object? _params,
        bool _generatePlayStreamEvent) =>
        ParseAnswer<T>(await ExecuteAzureFunctionAsync(_functionName, _params, _generatePlayStreamEvent));

    public async Task<T> ExecuteAzureFunction<T>(string _functionName, bool _generatePlayStreamEvent) =>
        ParseAnswer<T>(await ExecuteAzureFunctionAsync(_functionName, _generatePlayStreamEvent));

    /// <param name="_functionName">With a prefix, such as "Standard-PurchaseItem".</param>
    public async Task<string> ExecuteFunctionAsync(
        string _functionName, Dictionary<string, object>? _arguments, Version _version = default,
        CancellationToken _cancellationToken = default)
    {
        await serverAdapter.VerifyLoggedIn();
        // Held until the method returns, so calls made through here run one after another. Code
        // that already holds this lock should not await this method.
        using var updateLock = await PlayFabServerAdapter.UpdatePlayFabDataLock.Lock();
        QVLog.Log("Execute CloudScript: " + _functionName, "PlayFab");
        // "Standard-PurchaseItem" gives "Standard" and "PurchaseItem", and only the second part is
        // sent. A further dash, as in "Standard-Purchase-Item", gives three parts and is rejected.
        // The check adds the dash again because the constants contain it.
        var nameParts = _functionName.Split('-');
        if (nameParts.Length != 2
            || nameParts[0] + "-" is not (ServerScriptFunctions.Standard or ServerScriptFunctions.Entity))
            throw new InvalidOperationException(
                $"Invalid function name '{_functionName}', must be prefixed with execution type ('Standard' "
                + "or 'Entity')");
        // Null means no answer and throws, but an empty answer is returned to the caller.
        return await PlayFabServerAdapter.ClientAPI.TryCallFunctionAsync(nameParts[1], _arguments)
            ?? throw new InvalidOperationException($"{nameParts[1]} has not been answered.");
    }

    static T ParseAnswer<T>(string? text)
    {
        try
        {
            // The JSON text "null" is valid but yields no object for a reference type, so it also
            // ends in the exception below.
            if (text is not null && JsonConvert.DeserializeObject<T>(text) is { } result)
                return result;
        }
        catch (JsonException)
        {
            // The exception below is thrown instead.
        }
        throw new InvalidCastException("Return of Azure function was not of type T, type was FunctionResult");
    }
}
