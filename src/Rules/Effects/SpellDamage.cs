namespace Korvu;

static class SpellDamage
{
    /// <summary>Spells hit harder by one while their owner has Mastery.</summary>
    public static int MasteryBonus(this RuntimeCard? source) =>
        source is { cardReference: not null, cardType: CardTypesEnum.Spell } && source.ownerPlayer!.HasMasteryActive() ? 1 : 0;
}
