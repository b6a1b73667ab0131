namespace Korvu.Game.Backend;

/// <summary>
/// Translates the server's English error messages. For example, the message "There is nothing to claim." has its
/// translation under the id "Refusal_ThereIsNothingToClaim".
/// </summary>
static class RefusalTranslator
{
    public static LocSubstring Translate(string reason)
    {
        var joinedWords = string.Concat(reason.Split([' ', '.', ',', '\'', '-'], StringSplitOptions.RemoveEmptyEntries)
            .Select(static word => char.ToUpperInvariant(word[0]) + word[1..]));
        var id = LocHash.GetId("Refusal_" + joinedWords);
        return LocManager.TryGetTextViaLocHashID(id, out _) == LocManager.LocStatus.Success ? id : reason;
    }
}
