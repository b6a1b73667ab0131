using System.Text.Json;
using Korvu.Gameplay;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;
using static Korvu.Records.GameEnums;

namespace Korvu.Rules.Simulation;

/// <summary>The seed, the decks and all actions of a match, from which it can be replayed.</summary>
public class MatchScript
{
    static readonly JsonSerializerOptions JsonOptions = new() { IncludeFields = true };

    public int Seed { get; init; }

    /// <summary>Both players. The one who has the first turn comes first.</summary>
    public List<Side> Sides { get; init; } = [];

    public List<MatchAction> Actions { get; init; } = [];

    /// <summary>The <see cref="StateComparison"/> hash of the referee's copy before each action.</summary>
    public List<ulong> Hashes { get; init; } = [];

    public static MatchScript FromJson(string text) => JsonSerializer.Deserialize<MatchScript>(text, JsonOptions)!;

    public static string ToJson(MatchAction action) => JsonSerializer.Serialize(action, JsonOptions);

    public string ToJson() => JsonSerializer.Serialize(this, JsonOptions);

    /// <summary>
    /// A player with his cards just before the first turn. The top card of the deck comes first.
    /// </summary>
    /// <param name="Player">His network id.</param>
    /// <param name="Power">The id of his creature's power.</param>
    public record Side(int Player, int Power, DealtCard[] Deck, DealtCard[] Hand)
    {
        public static Side Of(PlayerInfo player) => new(player.photonID, player.korvPower?.korvuPowerID ?? 0,
            GetCards(player, GameZonesEnum.Deck), GetCards(player, GameZonesEnum.Hand));

        /// <summary>Puts the cards into the deck and the hand of a player.</summary>
        public void Deal(PlayerInfo player)
        {
            AddCards(player.deck, Deck);
            AddCards(player.hand, Hand);

            void AddCards(RuntimeZone zone, DealtCard[] cards)
            {
                zone.cards.EnsureCapacity(cards.Length);
                foreach (var (cardId, instanceId) in cards)
                {
                    var card = player.CreateRuntimeCard(cardId)!;
                    card.instanceId = instanceId;
                    zone.cards.Add(card);
                }
                zone.numCards = cards.Length;
            }
        }

        static DealtCard[] GetCards(PlayerInfo player, GameZonesEnum zone) =>
            [.. player.namedZones[zone].cards.Select(card => new DealtCard(card.cardId, card.instanceId))];
    }

    public record struct DealtCard(CardID Card, int Instance);
}
