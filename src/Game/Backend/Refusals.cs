namespace Korvu.Game.Backend;

/// <summary>
/// The server gives its reasons in English. Those that players may meet are among the texts, under "Refusal_" and the
/// words of the reason, so that everybody reads them in his own language.
/// </summary>
static class Refusals
{
    public static LocSubstring Translate(string reason)
    {
        var words = string.Concat(reason.Split([' ', '.', ',', '\'', '-'], StringSplitOptions.RemoveEmptyEntries)
            .Select(static word => char.ToUpperInvariant(word[0]) + word[1..]));
        var id = LocHash.Of("Refusal_" + words);
        return LocManager.TryGetTextViaLocHashID(id, out _) == LocManager.LocStatus.Success ? id : reason;
    }
}
