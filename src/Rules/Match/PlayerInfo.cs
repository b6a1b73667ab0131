using System.Numerics;
using Korvu.Records.Tables;
using Korvu.Rules.Match;

namespace Korvu.Gameplay;

/// <summary>A player in a match.</summary>
public sealed class PlayerInfo(
    IMatchEnvironment environment, INetworkedPlayer player, IRoomMember? playerInfo = null) : IStatOwner
{
    /// <summary>The device on which the player plays.</summary>
    public IRoomMember? playerInfo = playerInfo;
    public INetworkedPlayer player = player;

    /// <summary>
    /// Whether it is this player's turn. The referee and the server do not set this field, so rules ask
    /// <see cref="GameState.IsActive"/> instead.
    /// </summary>
    public bool isActivePlayer;
    public Korvu_LocalData? korvuData;
    public string playerName = "";

    public readonly OrderedMap<int, Stat> stats = new();
    public readonly OrderedMap<PlayerStatsEnum, Stat> namedStats = new();
    public readonly OrderedMap<int, RuntimeZone> zones = new();
    public readonly OrderedMap<GameZonesEnum, RuntimeZone> namedZones = new();

    /// <summary>A new card's instance id consists of the digits of photonID, followed by this number.</summary>
    public int currentCardInstanceId;

    /// <summary>The number of turns that the player has had, including the current one.</summary>
    public int numTurn;
    public RuntimePower? korvPower;
    public int cardBackId;

    public List<RuntimeEffect> RuntimeEffects = [];
    public int cardsPlayedThisTurn;

    /// <summary>How often the hero has attacked in this turn.</summary>
    public int attackCountThisTurn;
    public bool hasUsedPowerThisTurn;

    /// <summary>How often the player has drawn from an empty deck.</summary>
    public int fatigueCount;

    /// <summary>The player's next turn is shorter if he has not acted in his latest turn.</summary>
    public bool hasTakenAnyAction = true;

    // What the screen shows of the player. Unused by the referee and the server.
    public IBoardCreature? avatar;
    public IBoardCreature? powerHolder;
    public ICardView? currentSpellCard;
    public Vector3 lastSpellCardPosition;
    public List<ICardView> HandCards = [];
    public List<IBoardCreature> BoardCards = [];
    public List<IBoardCreature> GraveyardCards = [];
    public List<ICardView> WeaponCards = [];

    public event Action<ICardView>? OnCardAddedToHand;

    public int photonID => player.viewID;

    /// <summary>False for the computer, which plays on the same device as its opponent.</summary>
    public bool IsLocalPlayer => player is { belongsToThisDevice: true, isHuman: true };

    public bool IsOnDevice(int actorNumber) => playerInfo?.ActorNumber == actorNumber;

    internal readonly IMatchEnvironment environment = environment;

    // SetUp() creates these zones and stats.
    public RuntimeZone deck = null!;
    public RuntimeZone hand = null!;
    public RuntimeZone board = null!;
    public RuntimeZone weapons = null!;
    public RuntimeZone graveyard = null!;
    public Stat life = null!;
    public Stat armor = null!;
    public Stat mana = null!;

    internal readonly List<RuntimeZone> inPlayZones = [];
    internal readonly List<RuntimeZone> zonesAffectedByTurnEnd = [];

    /// <summary>The triggers of all abilities that the player's cards have gained during the match.</summary>
    internal EnumSet<TriggerTypes> triggersOfGainedAbilities;

    internal RuntimeCard? weapon => weapons.cards is [var first, ..] ? first : null;

    public int lifeAndArmor => life.effectiveValue + armor.effectiveValue;

    internal EffectSolver? effectSolver;

    /// <param name="alsoAddSharedZones">Whether to add zones that both players share. Currently, there are
    /// none.</param>
    public void SetUp(bool alsoAddSharedZones)
    {
        if (zones.Count > 0) return;
        foreach (var row in environment.tables.playerStats)
            stats[row.currentId] = namedStats[row.playerStatType] = new Stat(row) { owner = this };

        foreach (var row in environment.tables.gameZones)
        {
            if (row.owner == ZoneOwner.Shared && !alsoAddSharedZones) continue;
            var zone = zones[row.currentId] = namedZones[row.gameZoneType] = new RuntimeZone
            {
                zoneId = row.currentId,
                zoneType = row.gameZoneType,
                maxCards = row.hasMaxSize ? row.maxSize : int.MaxValue,
            };
            if (row is { type: ZoneType.Dynamic, opponentVisibility: ZoneOpponentVisibility.Visible })
                inPlayZones.Add(zone);
            if (zone.zoneType is not (GameZonesEnum.Deck or GameZonesEnum.Graveyard)) zonesAffectedByTurnEnd.Add(zone);
        }
        deck = namedZones[GameZonesEnum.Deck];
        hand = namedZones[GameZonesEnum.Hand];
        board = namedZones[GameZonesEnum.Board];
        weapons = namedZones[GameZonesEnum.Weapon];
        graveyard = namedZones[GameZonesEnum.Graveyard];
        life = namedStats[PlayerStatsEnum.Life];
        armor = namedStats[PlayerStatsEnum.Armor];
        mana = namedStats[PlayerStatsEnum.Mana];
    }

    internal void CountForQuests(QuestTrackedStat statistic, int amount = 1)
    {
        if (IsLocalPlayer) environment.UpdateQuestData(statistic, amount);
    }

    internal void CountHealedHeroForQuests()
    {
        CountForQuests(QuestTrackedStat.HealKavomari);
        CountForQuests(QuestTrackedStat.Heal);
    }

    public RuntimeCard? GetZoneCard(GameZonesEnum zone, int instanceID) => namedZones[zone].Find(instanceID);

    public RuntimeCard? GetCard(int cardInstanceId, int zoneId) => zones[zoneId].Find(cardInstanceId);

    public IBoardCreature? GetBoardCreature(int cardInstanceID)
    {
        foreach (var view in BoardCards)
            if (view.card?.instanceId == cardInstanceID)
                return view;
        return null;
    }

    public bool HasMasteryActive() =>
        board.cards.Exists(card => card.HasKeyword(CardPassivesEnum.Mastery))
        || weapons.cards.Exists(card => card.HasKeyword(CardPassivesEnum.Mastery));

    public (RuntimeCard? left, RuntimeCard? right) GetNeighbours(RuntimeCard card)
    {
        RuntimeCard? At(int boardIndex) => board.cards.Find(other => other.boardIndex == boardIndex);
        return (At(card.boardIndex - 1), At(card.boardIndex + 1));
    }

    /// <summary>Does not add the card to a zone. Returns null if the catalogue does not contain the card.</summary>
    public RuntimeCard? CreateRuntimeCard(CardID cardID)
    {
        var card = CreateCardWithoutStats(cardID);
        if (card.cardReference == null)
        {
            environment.LogError(
                $"PlayerInfo: CreateRuntimeCard() - Could not find card with cardID {cardID.id} in card catalog.");
            return null;
        }
        card.needsSetUp = true;
        return card;
    }

    public RuntimeCard? CreateCardAndAddToDeck(CardID cardID) => CreateCardAndAppend(cardID, GameZonesEnum.Deck);

    public RuntimeCard? CreateCardAndAddToHand(CardID cardID) => CreateCardAndAppend(cardID, GameZonesEnum.Hand);

    internal RuntimeCard CreateCardWithoutStats(CardID cardID) => new(environment)
    {
        cardId = cardID,
        // The id must be the same on every copy of the match.
        instanceId = JoinDigits(photonID, currentCardInstanceId++),
        ownerPlayer = this,
    };

    static int JoinDigits(int first, int second)
    {
        var factor = 10;
        while (factor <= second) factor *= 10;
        return checked(first * factor + second);
    }

    public void PayResourceCosts(RuntimeCard card)
    {
        foreach (var cost in card.definition.costs) stats[cost.statId].Pay(cost.value);
    }

    public void AddCardToHard(ICardView view) => AddCardToHard([view]);

    public void AddCardToHard(List<ICardView> views)
    {
        HandCards.AddRange(views);
        foreach (var view in views) OnCardAddedToHand?.Invoke(view);
    }

    public void AddEffect(RuntimeEffect effect) => RuntimeEffects.Add(effect);

    public void OnTurnEndUpdateEffects()
    {
        if (RuntimeEffects.Count == 0) return;
        foreach (var dueEffect in RuntimeEffects.FindAll(effect => --effect.delay == 0))
        {
            dueEffect.ResolveEffect(this);
            RuntimeEffects.Remove(dueEffect);
        }
    }

    void IStatOwner.OnStatChanged(Stat stat, int oldValue, RuntimeCard? cause) =>
        effectSolver?.OnPlayerStatChanged(this, stat, oldValue);

    RuntimeCard? CreateCardAndAppend(CardID cardID, GameZonesEnum zone)
    {
        var card = CreateRuntimeCard(cardID);
        if (card != null) namedZones[zone].cards.Add(card);
        return card;
    }
}
