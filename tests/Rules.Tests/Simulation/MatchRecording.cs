using System.Text.Json;
using Korvu.Gameplay;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;
using static Korvu.Records.GameEnums;

namespace Korvu.Rules.Simulation;

/// <summary>The seed, the decks and all actions of a match, from which it can be replayed.</summary>
public class MatchRecording
{
    static readonly JsonSerializerOptions JsonOptions = new() { IncludeFields = true };

    public int Seed { get; init; }

    /// <summary>The player who has the first turn comes first.</summary>
    public List<Side> Sides { get; init; } = [];

    public List<PlayerAction> Actions { get; init; } = [];

    /// <summary>A hash of the match's state before each action.</summary>
    public List<ulong> Hashes { get; init; } = [];

    public static MatchRecording FromJson(string text) =>
        JsonSerializer.Deserialize<MatchRecording>(text, JsonOptions)!;

    public static string ToJson(PlayerAction action) => JsonSerializer.Serialize(action, JsonOptions);

    public string ToJson() => JsonSerializer.Serialize(this, JsonOptions);

    /// <summary>A player's power, deck and hand before the first turn.</summary>
    /// <param name="Player">The player's network id.</param>
    /// <param name="Power">The id of the player's power, or 0 for none.</param>
    /// <param name="Deck">The top card comes first.</param>
    public record Side(int Player, int Power, RecordedCard[] Deck, RecordedCard[] Hand)
    {
        public static Side Of(PlayerInfo player) => new(player.photonID, player.korvPower?.korvuPowerID ?? 0,
            GetCards(player, GameZonesEnum.Deck), GetCards(player, GameZonesEnum.Hand));

        public void DealTo(PlayerInfo player)
        {
            AddCards(player.deck, Deck);
            AddCards(player.hand, Hand);

            void AddCards(RuntimeZone zone, RecordedCard[] cards)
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

        static RecordedCard[] GetCards(PlayerInfo player, GameZonesEnum zone) =>
            [.. player.namedZones[zone].cards.Select(card => new RecordedCard(card.cardId, card.instanceId))];
    }

    public record struct RecordedCard(CardID Card, int Instance);
}
