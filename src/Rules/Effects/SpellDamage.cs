namespace Korvu;

static class SpellDamage
{
    /// <summary>A spell deals 1 more damage if its owner has a card with the keyword Mastery in play.</summary>
    public static int GetMasteryBonus(this RuntimeCard? source) =>
        source is { cardReference: not null, cardType: CardTypesEnum.Spell }
        && source.ownerPlayer!.HasMasteryActive() ? 1 : 0;
}
