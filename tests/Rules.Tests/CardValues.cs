/*
 * Reads card and player values for the tests' assertions: stats come back as their effectiveValue,
 * which counts modifiers such as added armour, and Cards looks up a zone in namedZones by its enum
 * value; nothing here changes the battle.
 */
namespace Korvu.Rules.Tests;

static class CardValues
{
    public static int Attack(this RuntimeCard card) => card.attack.effectiveValue;

    public static int Life(this RuntimeCard card) => card.life.effectiveValue;

    public static int Life(this PlayerInfo player) => player.life.effectiveValue;

    public static int Armor(this PlayerInfo player) => player.armor.effectiveValue;

    public static int Mana(this PlayerInfo player) => player.mana.effectiveValue;

    public static List<RuntimeCard> Cards(this PlayerInfo player, GameZonesEnum zone) => player.namedZones[zone].cards;

    /// <summary>Attack and Life as text, such as "2/3".</summary>
    public static string AttackAndLife(this RuntimeCard card) => $"{card.Attack()}/{card.Life()}";
}
