using System.Text.Json;
using Korvu.Gameplay;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;
using static Korvu.Records.GameEnums;

namespace Korvu.Rules.Simulation;

/// <summary>All that a match follows from. With it the match can be played again without its players.</summary>
public class MatchScript
{
    static readonly JsonSerializerOptions Json = new() { IncludeFields = true };

    public int Seed { get; init; }

    /// <summary>Who begins comes first.</summary>
    public List<Side> Sides { get; init; } = [];

    public List<MatchAction> Actions { get; init; } = [];

    /// <summary>What the referee's copy was before each action, as <see cref="StateHash"/> tells it.</summary>
    public List<ulong> Hashes { get; init; } = [];

    public static MatchScript Read(string text) => JsonSerializer.Deserialize<MatchScript>(text, Json)!;

    public static string Write(MatchAction action) => JsonSerializer.Serialize(action, Json);

    public string Write() => JsonSerializer.Serialize(this, Json);

    /// <summary>A player's cards when the first turn is about to begin, the deck from its top.</summary>
    public record Side(int Player, int Power, DealtCard[] Deck, DealtCard[] Hand)
    {
        public static Side Of(PlayerInfo player) => new(player.photonID, player.korvPower?.korvuPowerID ?? 0,
            Cards(player, GameZonesEnum.Deck), Cards(player, GameZonesEnum.Hand));

        /// <summary>Gives the player the same cards again.</summary>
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
