using System.Text.Json;
using Korvu.Gameplay;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;
using static Korvu.Records.GameEnums;

namespace Korvu.Rules.Simulation;

/// <summary>A record of a match, from which the match can be replayed.</summary>
public class MatchScript
{
    static readonly JsonSerializerOptions Json = new() { IncludeFields = true };

    public int Seed { get; init; }

    /// <summary>The player who begins comes first.</summary>
    public List<Side> Sides { get; init; } = [];

    public List<MatchAction> Actions { get; init; } = [];

    /// <summary>The <see cref="StateHash"/> of the referee's copy before each action.</summary>
    public List<ulong> Hashes { get; init; } = [];

    public static MatchScript Read(string text) => JsonSerializer.Deserialize<MatchScript>(text, Json)!;

    public static string Write(MatchAction action) => JsonSerializer.Serialize(action, Json);

    public string Write() => JsonSerializer.Serialize(this, Json);

    /// <summary>A player's cards just before the first turn. The top card of the deck comes first.</summary>
    public record Side(int Player, int Power, DealtCard[] Deck, DealtCard[] Hand)
    {
        public static Side Of(PlayerInfo player) => new(player.photonID, player.korvPower?.korvuPowerID ?? 0,
            Cards(player, GameZonesEnum.Deck), Cards(player, GameZonesEnum.Hand));

        /// <summary>Gives these cards to a player.</summary>
        public void Deal(PlayerInfo player)
        {
            Deal(player.deck, Deck);
            Deal(player.hand, Hand);

            void Deal(RuntimeZone zone, DealtCard[] cards)
            {
                zone.cards.EnsureCapacity(cards.Length);
                foreach (var (id, instance) in cards)
                {
                    var card = player.CreateRuntimeCard(id)!;
                    card.instanceId = instance;
                    zone.cards.Add(card);
                }
                zone.numCards = cards.Length;
            }
        }

        static DealtCard[] Cards(PlayerInfo player, GameZonesEnum zone) =>
            [.. player.namedZones[zone].cards.Select(card => new DealtCard(card.cardId, card.instanceId))];
    }

    public record struct DealtCard(CardID Card, int Instance);
}
