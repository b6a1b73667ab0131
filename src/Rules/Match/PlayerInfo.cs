using System.Numerics;
using Korvu.Records.Tables;
using Korvu.Rules.Match;

namespace Korvu.Gameplay;

/// <summary>One player in one copy of a match.</summary>
public sealed class PlayerInfo(IMatchEnvironment environment, INetworkedPlayer player, IRoomMember? playerInfo = null) : IStatOwner
{
    public IRoomMember? playerInfo = playerInfo;
    public INetworkedPlayer player = player;

    /// <summary>It is this player's turn. Only devices keep it; the referee's copy has <see cref="GameState.currentPlayer"/>.</summary>
    public bool isActivePlayer;
    public Korvu_LocalData? korvuData;
    public string playerName = "";

    public readonly OrderedMap<int, Stat> stats = new();
    public readonly OrderedMap<PlayerStatsEnum, Stat> namedStats = new();
    public readonly OrderedMap<int, RuntimeZone> zones = new();
    public readonly OrderedMap<GameZonesEnum, RuntimeZone> namedZones = new();

    /// <summary>Counts the card instances that were made for this player.</summary>
    public int currentCardInstanceId;

    /// <summary>Turns that the player has started.</summary>
    public int numTurn;
    public RuntimePower? korvPower;
    public int cardBackId;

    /// <summary>Delayed effects, in the order in which they were added.</summary>
    public List<RuntimeEffect> RuntimeEffects = [];
    public int cardsPlayedThisTurn;

    /// <summary>Blows that the hero has struck in this turn, and whether he has used his creature's power.</summary>
    public int blows;
    public bool hasUsedPower;

    /// <summary>Draws from an empty deck so far.</summary>
    public int fatigueCount;

    /// <summary>An idle player gets a short next turn; nobody starts as one.</summary>
    public bool hasTakenAnyAction = true;

    // The views that a device shows the player with. The presentation keeps them; the referee's copy has none.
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

    /// <summary>Whether the human at this device plays it. The computer's seat belongs to the device, too.</summary>
    public bool IsOurs => player is { isMine: true, isHuman: true };

    /// <summary>Whether the device with this number speaks for the player. Offline it speaks for both.</summary>
    public bool BelongsTo(int actorNumber) => playerInfo?.ActorNumber == actorNumber;

    internal readonly IMatchEnvironment environment = environment;

    // The zones and stats that every match has, once the player is set up.
    public RuntimeZone deck = null!;
    public RuntimeZone hand = null!;
    public RuntimeZone board = null!;
    public RuntimeZone weapons = null!;
    public RuntimeZone graveyard = null!;
    public Stat life = null!;
    public Stat armor = null!;
    public Stat mana = null!;

    /// <summary>Those whose cards both players see, and that change.</summary>
    internal readonly List<RuntimeZone> openZones = [];

    /// <summary>Those whose cards notice that a turn ends. In the deck and the graveyard it makes no difference.</summary>
    internal readonly List<RuntimeZone> livingZones = [];

    /// <summary>What abilities wait for that its cards have got beyond the printed ones.</summary>
    internal EnumSet<TriggerTypes> addedTriggers;

    internal RuntimeCard? weapon => weapons.cards is [var first, ..] ? first : null;

    /// <summary>What it takes to knock the hero out. Armour is lost before Life.</summary>
    public int lifeLeft => life.effectiveValue + armor.effectiveValue;

    /// <summary>The engine in which changes of its stats set off the abilities of its cards; none before the match begins.</summary>
    internal EffectSolver? answersIn;

    /// <summary>Gives the player its stats and zones, once. The referee's copy has no shared zones.</summary>
    public void SetUp(bool withSharedZones)
    {
        if (zones.Count > 0) return;
        foreach (var row in environment.tables.playerStats)
            stats[row.currentId] = namedStats[row.playerStatType] = new Stat(row) { owner = this };

        foreach (var row in environment.tables.gameZones)
        {
            if (row.owner == ZoneOwner.Shared && !withSharedZones) continue;
            var zone = zones[row.currentId] = namedZones[row.gameZoneType] = new RuntimeZone
            {
                zoneId = row.currentId,
                zoneType = row.gameZoneType,
                maxCards = row.hasMaxSize ? row.maxSize : int.MaxValue,
            };
            if (row is { type: ZoneType.Dynamic, opponentVisibility: ZoneOpponentVisibility.Visible }) openZones.Add(zone);
            if (zone.zoneType is not (GameZonesEnum.Deck or GameZonesEnum.Graveyard)) livingZones.Add(zone);
        }
        (deck, hand, graveyard) = (namedZones[GameZonesEnum.Deck], namedZones[GameZonesEnum.Hand], namedZones[GameZonesEnum.Graveyard]);
        (board, weapons) = (namedZones[GameZonesEnum.Board], namedZones[GameZonesEnum.Weapon]);
        (life, armor, mana) = (namedStats[PlayerStatsEnum.Life], namedStats[PlayerStatsEnum.Armor], namedStats[PlayerStatsEnum.Mana]);
    }

    /// <summary>Quests are about what the player's own side does.</summary>
    internal void CountForQuests(QuestTrackedStat statistic, int amount = 1)
    {
        if (IsOurs) environment.UpdateQuestData(statistic, amount);
    }

    internal void CountHealing()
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

    /// <summary>The cards beside a card on the board, by board index.</summary>
    public (RuntimeCard? left, RuntimeCard? right) Neighbours(RuntimeCard card)
    {
        RuntimeCard? At(int boardIndex) => board.cards.Find(other => other.boardIndex == boardIndex);
        return (At(card.boardIndex - 1), At(card.boardIndex + 1));
    }

    /// <summary>Makes an instance of a card for this player; it is in no zone yet. None when the catalogue lacks the card.</summary>
    public RuntimeCard? CreateRuntimeCard(CardID cardID)
    {
        var card = NewCard(cardID);
        if (card.cardReference == null)
        {
            environment.LogError($"PlayerInfo: CreateRuntimeCard() - Could not find card with cardID {cardID.id} in card catalog.");
            return null;
        }
        card.isUnread = true;
        return card;
    }

    public RuntimeCard? CreateCardAndAddToDeck(CardID cardID) => CreateCardAndAppend(cardID, GameZonesEnum.Deck);

    public RuntimeCard? CreateCardAndAddToHand(CardID cardID) => CreateCardAndAppend(cardID, GameZonesEnum.Hand);

    /// <summary>An empty instance with the next instance id, which every copy of the match gives it alike.</summary>
    internal RuntimeCard NewCard(CardID cardID) => new(environment)
    {
        cardId = cardID,
        instanceId = Join(photonID, currentCardInstanceId++),
        ownerPlayer = this,
    };

    /// <summary>Writes one number behind the other: 15 and 3 make 153.</summary>
    static int Join(int first, int second)
    {
        var shift = 10;
        while (shift <= second) shift *= 10;
        return checked(first * shift + second);
    }

    /// <summary>Pays all that a card costs.</summary>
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

    /// <summary>Counts the delayed effects down and resolves those whose time has come.</summary>
    public void OnTurnEndUpdateEffects()
    {
        if (RuntimeEffects.Count == 0) return;
        foreach (var due in RuntimeEffects.FindAll(effect => --effect.delay == 0))
        {
            due.ResolveEffect(this);
            RuntimeEffects.Remove(due);
        }
    }

    void IStatOwner.OnStatChanged(Stat stat, int before, RuntimeCard? cause) => answersIn?.OnPlayerStatChanged(this, stat, before);

    RuntimeCard? CreateCardAndAppend(CardID cardID, GameZonesEnum zone)
    {
        var card = CreateRuntimeCard(cardID);
        if (card != null) namedZones[zone].cards.Add(card);
        return card;
    }
}
