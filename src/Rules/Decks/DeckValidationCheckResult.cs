namespace Varnkit;

public readonly record struct DeckValidationCheckResult(CardID[] OffendingCardIds)
{
    public bool Passed => OffendingCardIds.Length == 0;

    public static implicit operator bool(DeckValidationCheckResult result) => result.Passed;

    public override string ToString() =>
        $"[{(Passed ? "Passed" : "Failed")}] : "
        + $"Cards[{string.Concat(OffendingCardIds.Select(cardId => $"{cardId.id}, "))}] ";
}
