namespace Varnkit;

/// <summary>The cards of a deck that break one of the rules for decks.</summary>
public readonly record struct DeckValidationCheckResult(CardID[] OffendingCardIds)
{
    public bool Passed => OffendingCardIds.Length == 0;

    public static implicit operator bool(DeckValidationCheckResult result) => result.Passed;

    public override string ToString() =>
        $"[{(Passed ? "Passed" : "Failed")}] : "
        + $"Cards[{string.Concat(OffendingCardIds.Select(card => $"{card.id}, "))}] ";
}
