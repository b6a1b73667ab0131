namespace Varnkit;

/// <summary>The result of checking a deck against one rule: the cards that break it.</summary>
public readonly record struct DeckValidationCheckResult(CardID[] OffendingCardIds)
{
    public bool Passed => OffendingCardIds.Length == 0;

    public static implicit operator bool(DeckValidationCheckResult result) => result.Passed;

    public override string ToString() =>
        $"[{(Passed ? "Passed" : "Failed")}] : "
        + $"Cards[{string.Concat(OffendingCardIds.Select(card => $"{card.id}, "))}] ";
}
