using System.Numerics;
using System.Runtime.ExceptionServices;
using Korvu.Rules.Simulation;

namespace Korvu.Rules.Tests;

/// <summary>A match that starts with empty boards. It records what the rules report.</summary>
class Battle : IMatchEnvironment
{
    readonly Dictionary<int, FullCatalogCard> catalogue = [];

    public readonly GameState State;
    public readonly PlayerInfo Player;
    public readonly PlayerInfo Opponent;
    public readonly List<string> Log = [];

    /// <summary>The visual effects that players would see.</summary>
    public readonly List<string> Effects = [];

    /// <summary>What the rules have counted for quests.</summary>
    public readonly List<QuestTrackedStat> Quests = [];

    public Battle(bool isReferee = true, int seed = 7)
    {
        State = new GameState(this) { isMasterGameState = isReferee };
        Player = AddPlayer(1, isMine: true);
        Opponent = AddPlayer(2, isMine: false);
        (State.currentPlayer, State.currentOpponent) = (Player, Opponent);
        Player.isActivePlayer = true;
        Solver = new EffectSolver(State, seed);
        foreach (var player in State.players.Values) Solver.SetTriggers(player);
    }

    public EffectSolver Solver { get; }

    public MatchTables tables { get; } = GeneratedCards.CreateTables();

    /// <summary>Adds a card to the catalogue and returns its id.</summary>
    /// <param name="details">The card's keywords, abilities and visuals.</param>
    public int DefineCard(CardTypesEnum type, int attack, int life, params object[] details)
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
        DefineCard(data, new LocalCardData { visuals = details.OfType<CardVisuals>().FirstOrDefault() ?? new() });
        return data.currentId;
    }

    public void DefineCard(PlayfabCardData data, LocalCardData? local = null)
    {
        local ??= new();
        var id = new CardID(data.currentId, false);
        var type = tables.cardTypes.Find(row => row.currentId == data.cardTypeId);
        catalogue[data.currentId] = new FullCatalogCard(id, new Card(data, local, type), data, local);
    }

    public int DefineFighter(int attack, int life, params object[] details) =>
        DefineCard(CardTypesEnum.Fighter, attack, life, details);

    /// <summary>Creates a card with this id, plays it, and runs all delayed actions.</summary>
    public RuntimeCard Play(PlayerInfo player, int cardId, TargetData? target = null)
    {
        var card = player.CreateRuntimeCard(new CardID(cardId, false))!;
        player.hand.AddCard(card);
        card.boardIndex = player.board.cards.Count;
        Solver.MoveCard(player.photonID, card, GameZonesEnum.Hand, GameZonesEnum.Board, target);
        RunDelayedActions();
        return card;
    }

    public RuntimeCard PlayFighter(PlayerInfo player, int attack, int life, params object[] keywords) =>
        Play(player, DefineFighter(attack, life, keywords));

    /// <summary>Plays a new spell with one ability.</summary>
    public RuntimeCard PlaySpell(
        PlayerInfo player, AbilityEffect effect, EffectTarget targetKind, params (AbilityKeywords, int)[] values) =>
        PlaySpell(player, effect, targetKind, null, values);

    /// <summary>Plays a new spell with one ability and a chosen target.</summary>
    public RuntimeCard PlaySpell(
        PlayerInfo player, AbilityEffect effect, EffectTarget targetKind, TargetData? target,
        params (AbilityKeywords, int)[] values) =>
        Play(
            player,
            DefineCard(
                CardTypesEnum.Spell, 0, 0, GeneratedCards.Ability(TriggerTypes.OnPlay, effect, targetKind, values)),
            target);

    public void RunDelayedActions()
    {
        while (State.clock.RunNext()) { }
    }

    /// <summary>
    /// Ends this number of turns. The players alternate, beginning with <paramref name="firstPlayer"/> or, if it is
    /// null, with <see cref="Player"/>.
    /// </summary>
    public void EndTurns(int count, PlayerInfo? firstPlayer = null)
    {
        for (var player = firstPlayer ?? Player; count > 0; count--, player = player == Player ? Opponent : Player)
            State.EndTurn(player.photonID);
        RunDelayedActions();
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
        Log.Add($"{player.photonID} fatigue {currentFatigueCount}");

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
