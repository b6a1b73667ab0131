namespace Korvu;

static class SpellDamage
{
    /// <summary>A spell does 1 more damage while one of its owner's cards has the keyword Mastery.</summary>
    public static int GetMasteryBonus(this RuntimeCard? source) =>
        source is { cardReference: not null, cardType: CardTypesEnum.Spell }
        && source.ownerPlayer!.HasMasteryActive() ? 1 : 0;
}
