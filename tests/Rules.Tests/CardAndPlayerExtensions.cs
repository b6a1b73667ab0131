/*
 * Shortens how tests read cards and players, using effectiveValue and not baseValue so that
 * bonuses count: a weapon with 2 attack, 2 life and an attack bonus of 1 gives "3/2".
 */
namespace Korvu.Rules.Tests;

static class CardAndPlayerExtensions
{
    public static int Attack(this RuntimeCard card) => card.attack.effectiveValue;

    public static int Life(this RuntimeCard card) => card.life.effectiveValue;

    public static int Life(this PlayerInfo player) => player.life.effectiveValue;

    public static int Armor(this PlayerInfo player) => player.armor.effectiveValue;

    public static int Mana(this PlayerInfo player) => player.mana.effectiveValue;

    public static List<RuntimeCard> Cards(this PlayerInfo player, GameZonesEnum zone) => player.namedZones[zone].cards;

    public static string AttackAndLife(this RuntimeCard card) => $"{card.Attack()}/{card.Life()}";
}
