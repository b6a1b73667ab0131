namespace Korvu.Gameplay;

/// <summary>What effects can change of a card or a hero.</summary>
/// <param name="Life">With the armour of a hero. That a weapon gets blunt is not told.</param>
readonly record struct Numbers(int Attack, int Life, int Armour, int Barks)
{
    /// <summary>Armour that somebody has gained is no life.</summary>
    public int LifeAlone => Life - Math.Max(0, Armour);

    public static Numbers Of(RuntimeCard card) =>
        new(card.attack.effectiveValue, card.cardType == CardTypesEnum.Weapon ? 0 : card.life.effectiveValue, 0, 0);

    public static Numbers Of(PlayerInfo player) =>
        new(0, player.lifeLeft, player.armor.effectiveValue, player.mana.effectiveValue);

    public static Numbers operator +(Numbers one, Numbers other) => new(one.Attack + other.Attack, one.Life + other.Life, one.Armour + other.Armour, one.Barks + other.Barks);

    public static Numbers operator -(Numbers one, Numbers other) => new(one.Attack - other.Attack, one.Life - other.Life, one.Armour - other.Armour, one.Barks - other.Barks);
}
