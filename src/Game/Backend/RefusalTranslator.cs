namespace Korvu.Game.Backend;

/// <summary>
/// Translates the server's English error messages. The id of a translation consists of "Refusal_" and the words of the
/// message.
/// </summary>
static class RefusalTranslator
{
    public static LocSubstring Translate(string reason)
    {
        var words = string.Concat(reason.Split([' ', '.', ',', '\'', '-'], StringSplitOptions.RemoveEmptyEntries)
            .Select(static word => char.ToUpperInvariant(word[0]) + word[1..]));
        var id = LocHash.GetId("Refusal_" + words);
        return LocManager.TryGetTextViaLocHashID(id, out _) == LocManager.LocStatus.Success ? id : reason;
    }
}
