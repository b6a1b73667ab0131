namespace Korvu;

static class SpellDamage
{
    /// <summary>
    /// Returns the additional damage of a spell: 1 if its owner has a card with the keyword Mastery in play, else 0.
    /// </summary>
    public static int GetMasteryBonus(this RuntimeCard? source) =>
        source is { cardReference: not null, cardType: CardTypesEnum.Spell }
        && source.ownerPlayer!.HasMasteryActive() ? 1 : 0;
}
