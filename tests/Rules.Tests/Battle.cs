using System.Numerics;
using System.Runtime.ExceptionServices;
using Korvu.Rules.Simulation;

namespace Korvu.Rules.Tests;

/// <summary>A match with empty boards, which notes everything that the rules tell their environment.</summary>
class Battle : IMatchEnvironment
{
    readonly Dictionary<int, FullCatalogCard> catalogue = [];

    public readonly GameState State;
    public readonly PlayerInfo Us;
    public readonly PlayerInfo Them;
    public readonly List<string> Log = [];
    public readonly List<string> Effects = [];
    public readonly List<QuestTrackedStat> Quests = [];

    public Battle(bool isReferee = true, int seed = 7)
    {
        State = new GameState(this) { isMasterGameState = isReferee };
        Us = AddPlayer(1, isMine: true);
        Them = AddPlayer(2, isMine: false);
        (State.currentPlayer, State.currentOpponent) = (Us, Them);
        Us.isActivePlayer = true;
        Solver = new EffectSolver(State, seed);
        foreach (var player in State.players.Values) Solver.SetTriggers(player);
    }

    public EffectSolver Solver { get; }

    public MatchTables tables { get; } = GeneratedCards.CreateTables();

    /// <summary>Adds a card to the catalogue.</summary>
    /// <param name="details">Its keywords, abilities and visuals.</param>
    public int Define(CardTypesEnum type, int attack, int life, params object[] details)
    {
        var data = new PlayfabCardData
        {
            currentId = 100 + catalogue.Count,
            cardTypeId = (int)type,
            cardSetID = 1,
            stats = GeneratedCards.Stats(attack, life),
            keywords = [.. details.OfType<CardPassivesEnum>().Cast<int>()],
            abilityData = [.. details.OfType<AbilityPlayfabData>()],
        };
        Define(data, new LocalCardData { visuals = details.OfType<CardVisuals>().FirstOrDefault() ?? new() });
        return data.currentId;
    }

    public void Define(PlayfabCardData data, LocalCardData? local = null)
    {
        local ??= new();
        var id = new CardID(data.currentId, false);
        var type = tables.cardTypes.Find(row => row.currentId == data.cardTypeId);
        catalogue[data.currentId] = new FullCatalogCard(id, new Card(data, local, type), data, local);
    }

    public int Fighter(int attack, int life, params object[] details) =>
        Define(CardTypesEnum.Fighter, attack, life, details);

    /// <summary>Plays a new card with this id, and lets everything happen that follows.</summary>
    public RuntimeCard Play(PlayerInfo player, int cardId, TargetData? target = null)
    {
        var card = player.CreateRuntimeCard(new CardID(cardId, false))!;
        player.hand.AddCard(card);
        card.boardIndex = player.board.cards.Count;
        Solver.MoveCard(player.photonID, card, GameZonesEnum.Hand, GameZonesEnum.Board, target);
        Settle();
        return card;
    }

    /// <summary>Plays a fighter without any ability.</summary>
    public RuntimeCard Put(PlayerInfo player, int attack, int life, params object[] keywords) =>
        Play(player, Fighter(attack, life, keywords));

    /// <summary>Plays a spell with one ability.</summary>
    public RuntimeCard Cast(
        PlayerInfo player, AbilityEffect effect, EffectTarget kind, params (AbilityKeywords, int)[] values) =>
        Cast(player, effect, kind, null, values);

    /// <summary>Plays a spell with one ability, aimed at a target.</summary>
    public RuntimeCard Cast(
        PlayerInfo player, AbilityEffect effect, EffectTarget kind, TargetData? target,
        params (AbilityKeywords, int)[] values) =>
        Play(player, Define(
            CardTypesEnum.Spell, 0, 0, GeneratedCards.Ability(TriggerTypes.OnPlay, effect, kind, values)), target);

    public void Settle()
    {
        while (State.clock.RunNext()) { }
    }

    /// <summary>
    /// Ends this number of turns, by turns of both players. We begin, unless another player is given.
    /// </summary>
    public void EndTurns(int count, PlayerInfo? first = null)
    {
        for (var player = first ?? Us; count > 0; count--, player = player == Us ? Them : Us)
            State.EndTurn(player.photonID);
        Settle();
    }

    public FullCatalogCard? GetFullCatalogCard(CardID cardID) => catalogue.GetValueOrDefault(cardID.id);

    public void ReportFailure(Exception failure) => ExceptionDispatchInfo.Throw(failure);

    public void LogWarning(string message) => Log.Add(message);

    public void LogError(string message) => Log.Add(message);

    public void UpdateQuestData(QuestTrackedStat trackedValue, int amount) => Quests.Add(trackedValue);

    public void OnPlayerDrewCards(PlayerInfo recipient, PlayerInfo player, IReadOnlyList<RuntimeCard> cards) =>
        Log.Add($"{recipient.photonID} drew "
            + string.Join(' ', cards.Select(card => card.cardId.id + (card.markForDeath ? " burned" : ""))));

    public void OnOpponentDrewCards(
        PlayerInfo recipient, PlayerInfo player, int numCards, int attackedCardId, RuntimeCard attackingCard) =>
        Log.Add($"{recipient.photonID} sees {numCards}, {attackingCard.cardId.id} at {attackedCardId}");

    public void OnFailedToDrawCard(PlayerInfo player, int currentFatigueCount) =>
        Log.Add($"{player.photonID} tires {currentFatigueCount}");

    public void EmitFX(
        string _fxType, Vector3 position, IBoardCreature? parent, Quaternion rotation, Vector3 followOffset) =>
        Effects.Add(_fxType);

    PlayerInfo AddPlayer(int id, bool isMine)
    {
        var player = new PlayerInfo(this, new Seat(id, isMine));
        player.SetUp(withSharedZones: false);
        State.players[id] = player;
        return player;
    }
}
