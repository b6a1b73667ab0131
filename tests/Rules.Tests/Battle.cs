/*
 * Sets up a match between two players for tests and serves as its environment: the rules call back
 * into this object for card data, tables and logging. Tests define cards, which go into the
 * catalog, and then play them by id. Play moves a card through the solver and runs the delayed
 * actions, so the outcome can be checked as soon as it returns. What the rules report meanwhile
 * collects in Log, Effects and Quests, and a reported failure is thrown so that the test fails.
 */
using System.Numerics;
using System.Runtime.ExceptionServices;
using Korvu.Rules.Simulation;

namespace Korvu.Rules.Tests;

/// <summary>A match that starts with empty boards and decks, and records what the rules report.</summary>
class Battle : IMatchEnvironment
{
    /// <summary>
    /// Cards by id. An id that was never defined gives null in GetFullCatalogCard, which is how
    /// tests get an unknown card.
    /// </summary>
    readonly Dictionary<int, FullCatalogCard> catalog = [];

    public readonly GameState State;
    public readonly PlayerInfo Player;
    public readonly PlayerInfo Opponent;

    /// <summary>Drawn cards, warnings and errors.</summary>
    public readonly List<string> Log = [];

    public readonly List<string> Effects = [];

    public readonly List<QuestTrackedStat> Quests = [];

    public Battle(bool isReferee = true, int seed = 7)
    {
        // Initializers run before the constructor's body, so the catalog, lists and tables exist
        // when the rules first call back. The state has to come first because AddPlayer registers
        // players in it, and the triggers last because they need the solver.
        State = new GameState(this) { isMasterGameState = isReferee };
        Player = AddPlayer(1, belongsToThisDevice: true);
        Opponent = AddPlayer(2, belongsToThisDevice: false);
        (State.currentPlayer, State.currentOpponent) = (Player, Opponent);
        Player.isActivePlayer = true;
        Solver = new EffectSolver(State, seed);
        foreach (var player in State.players.Values) Solver.SetTriggers(player);
    }

    public EffectSolver Solver { get; }

    public MatchTables tables { get; } = GeneratedCards.CreateTables();

    /// <param name="details">Keywords, abilities and <see cref="CardVisualEffects"/>.</param>
    public int DefineCard(CardTypesEnum type, int attack, int life, params object[] details)
    {
        // Ids follow the size of the catalog: the first card gets 100, the second 101. Details are
        // picked by type, so an argument of any other type is silently ignored.
        var data = new PlayfabCardData
        {
            currentId = 100 + catalog.Count,
            cardTypeId = (int)type,
            cardSetID = 1,
            stats = GeneratedCards.Stats(attack, life),
            keywords = [.. details.OfType<CardPassivesEnum>().Cast<int>()],
            abilityData = [.. details.OfType<AbilityPlayfabData>()],
        };
        DefineCard(data, new LocalCardData { visuals = details.OfType<CardVisualEffects>().FirstOrDefault() ?? new() });
        return data.currentId;
    }

    public void DefineCard(PlayfabCardData data, LocalCardData? local = null)
    {
        local ??= new();
        var cardId = new CardID { id = data.currentId };
        var cardType = tables.cardTypes.Find(row => row.currentId == data.cardTypeId);
        // A card with the same id is replaced without an error, so data passed in directly needs
        // an id that DefineCard doesn't hand out.
        catalog[data.currentId] = new FullCatalogCard(cardId, new Card(data, local, cardType), data, local);
    }

    public int DefineFighter(int attack, int life, params object[] details) =>
        DefineCard(CardTypesEnum.Fighter, attack, life, details);

    /// <summary>
    /// The card needn't be on the board afterwards: a fighter stays in the hand if the board is
    /// full, and a weapon goes to its own zone.
    /// </summary>
    public RuntimeCard Play(PlayerInfo player, int cardId, TargetData? target = null)
    {
        var card = player.CreateRuntimeCard(new CardID { id = cardId })!;
        player.hand.AddCard(card);
        // The count before the move is the index behind the last card, so with 3 cards on the
        // board the new one gets index 3.
        card.boardIndex = player.board.cards.Count;
        Solver.MoveCard(player.photonID, card, GameZonesEnum.Hand, GameZonesEnum.Board, target);
        RunDelayedActions();
        return card;
    }

    public RuntimeCard PlayFighter(PlayerInfo player, int attack, int life, params object[] details) =>
        Play(player, DefineFighter(attack, life, details));

    /// <summary>
    /// Naming the target selects the longer overload; without it the call would come back here.
    /// </summary>
    public RuntimeCard PlaySpell(
        PlayerInfo player, AbilityEffect effect, EffectTarget targetKind, params (AbilityKeywords, int)[] values) =>
        PlaySpell(player, effect, targetKind, target: null, values);

    public RuntimeCard PlaySpell(
        PlayerInfo player, AbilityEffect effect, EffectTarget targetKind, TargetData? target,
        params (AbilityKeywords, int)[] values) =>
        Play(
            player,
            DefineCard(
                CardTypesEnum.Spell, attack: 0, life: 0,
                GeneratedCards.Ability(TriggerTypes.OnPlay, effect, targetKind, values)),
            target);

    public void RunDelayedActions()
    {
        // Also runs actions that are added by other actions, and ends when the clock has none
        // left.
        while (State.clock.RunNext()) { }
    }

    public void EndTurns(int count)
    {
        for (var i = 0; i < count; i++)
        {
            // EndTurn gets the id of the player whose turn is ending, so the swap has to follow
            // it. After an even count the same player is on turn again.
            State.EndTurn(State.currentPlayer!.photonID);
            (State.currentPlayer, State.currentOpponent) = (State.currentOpponent, State.currentPlayer);
        }
        RunDelayedActions();
    }

    public FullCatalogCard? GetFullCatalogCard(CardID cardID) => catalog.GetValueOrDefault(cardID.id);

    /// <summary>
    /// Throws the exception with its original stack trace, so a failed test points to the rule that
    /// failed.
    /// </summary>
    public void ReportFailure(Exception failure) => ExceptionDispatchInfo.Throw(failure);

    public void LogWarning(string message) => Log.Add(message);

    public void LogError(string message) => Log.Add(message);

    /// <summary>
    /// The amount is dropped, so each report counts as one entry.
    /// </summary>
    public void UpdateQuestData(QuestTrackedStat trackedValue, int amount) => Quests.Add(trackedValue);

    /// <summary>
    /// Tests compare these texts, which look like "1 drew 100 burned".
    /// </summary>
    public void OnCardDrawn(PlayerInfo player, PlayerInfo opponent, RuntimeCard card, RuntimeCard? targetOfDrawnCard) =>
        Log.Add($"{player.photonID} drew {card.cardId.id}" + (card.markForDeath ? " burned" : "")
            + (targetOfDrawnCard is null ? "" : $" at {targetOfDrawnCard.cardId.id}"));

    public void OnFailedToDrawCard(PlayerInfo player, int currentFatigueCount) =>
        Log.Add($"{player.photonID} fatigue {currentFatigueCount}");

    public void EmitFX(
        string _fxType, Vector3 position, IBoardCreature? parent, Quaternion rotation, Vector3 offsetFromParent) =>
        Effects.Add(_fxType);

    PlayerInfo AddPlayer(int id, bool belongsToThisDevice)
    {
        var player = new PlayerInfo(this, new StubPlayer(id, belongsToThisDevice));
        player.SetUp(alsoAddSharedZones: false);
        State.players[id] = player;
        return player;
    }
}
