namespace Korvu.Game.Backend;

/// <summary>
/// Translates the server's reasons for refusing a request. The text id of "There is nothing to claim." is
/// "Refusal_ThereIsNothingToClaim".
/// </summary>
static class RefusalTranslator
{
    public static LocSubstring Translate(string reason)
    {
        var joinedWords = string.Concat(reason.Split([' ', '.', ',', '\'', '-'], StringSplitOptions.RemoveEmptyEntries)
            .Select(static word => char.ToUpperInvariant(word[0]) + word[1..]));
        var textId = LocHash.GetId("Refusal_" + joinedWords);
        return LocManager.TryGetTextViaLocHashID(textId, out _) == LocManager.LocStatus.Success ? textId : reason;
    }
}
