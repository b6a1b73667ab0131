using System.Diagnostics;
using Korvu.Engine.Inputs;
using Korvu.Engine.Text;
using Korvu.Game.Battle.Network;
using Korvu.Game.Screens.Battle;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Tests.UI;
using Korvu.Game.Tutorial;
using Korvu.Screens.Tests.Tutorial;

namespace Korvu.Benchmarks.Evening;

/// <summary>
/// A player who never stops: visits the menus, presses the buttons there and plays match after match, all with pointer
/// and keys.
/// </summary>
/// <param name="buildsDeck">Whether to open the first chest, and to play the first match with a deck that is built card
/// by card.</param>
sealed class Regular(World world, Hands hands, Diary diary, Random random, bool hasRival, bool buildsDeck)
{
    const int Strikes = 40, Refusals = 4;

    /// <summary>
    /// How long the server may take on a busy machine, in real seconds. It does not run faster with the game.
    /// </summary>
    const double ServerTime = 15;
    const float NewsTime = 10;

    /// <summary>Seconds without any change after which a player would give up. A turn is shorter.</summary>
    const double Patience = 240;

    static string Place => GameFSM.FSM.CurrentStatePath;

    static bool IsInMatch => Place.StartsWith("CardGame");

    static bool MeetsCreature => Panels.PanelIsActive(Hub_UIPanelIds.KavomariCreation);

    static UIPanelService Panels => Service.Get<UIPanelService>();

    /// <param name="visits">How many menu screens to visit between two matches. If not given, it is random.</param>
    public void Play(Func<bool> isOver, int? visits)
    {
        while (!isOver())
        {
            // A player who has deleted the account starts with the lessons again.
            if (!GameFSM.FSMReady || !FTUEService.HasCompletedFTUE)
                new Pupil(world, hands).Learn();
            var (seen, whims) = (diary.Visits, buildsDeck ? 0 : random.Next(25));
            while (!IsInMatch && (visits is { } wanted ? diary.Visits < seen + wanted : whims-- > 0))
                Fiddle();
            GoHome();
            if (buildsDeck && diary.Matches == 0)
            {
                // After the lessons, messages appear.
                hands.Rest(NewsTime);
                GoHome();
                new ChestByHand(world, hands).Open();
                new DeckByHand(world, hands, GoHome).Build();
            }
            FindMatch();
            if (!IsInMatch)
                continue;
            var opponent = NetworkingService.Client.OfflineMode ? "the computer" : "the other";
            PlayMatch();
            diary.EndMatch(opponent);
        }
    }

    /// <summary>True once in so many times. Never for a player who has built a deck and wants to try it.</summary>
    bool HasWhim(int times) => !buildsDeck && random.Next(times) == 0;

    void Fiddle()
    {
        switch (random.Next(10))
        {
            case 0:
                Strike(Key.Escape);
                break;
            case 1:
                Strike(Key.Enter);
                break;
            case 2:
                hands.Drag(SomePlace(), SomePlace());
                break;
            default:
                PressSomething();
                break;
        }
        hands.Rest(random.NextSingle() * 2);
    }

    void PressSomething()
    {
        var buttons = hands.FindButtons().ToList();
        if (buttons.Count == 0)
            return;
        var (button, at) = buttons[random.Next(buttons.Count)];
        diary.Did(Describe(button));
        hands.Tap(at);
    }

    static string Describe(Button button) =>
        button.Object.GetInChildren<TextMesh>()?.Text is { Length: > 0 } text ? text : button.Object.Name;

    void Strike(Key key)
    {
        diary.Did($"{key}");
        hands.Press(key);
    }

    void GoHome()
    {
        var since = Stopwatch.StartNew();
        for (var i = 0; !MainMenu.IsFree && !IsInMatch; i++)
        {
            if (i > Strikes && since.Elapsed.TotalSeconds > ServerTime)
            {
                diary.NoteDeadEnd($"no way home, where one can press {string.Join(", ", hands.FindButtons().Select(static found => Describe(found.Button)))}");
                (i, since) = (0, Stopwatch.StartNew());
                GameFSM.FSM.ChangeState("Hub");
            }
            GiveName();
            // The choice is random, because the same choice every time could open and close one question for ever.
            var whim = random.Next(3);
            if (whim == 0)
                Strike(Key.Enter);
            else if (whim == 1 && MeetsCreature)
                TouchCreature();
            else if (whim == 1 && i > Strikes / 2)
                PressSomething();
            else
                Strike(Key.Escape);
            hands.Rest(1);
        }
    }

    void GiveName()
    {
        if (Panels.PanelIsActive(General_UIPanelIds.TextInput))
            hands.Write("Momo");
    }

    /// <summary>
    /// A new creature has to be finished before the player can go on. Touching it reveals it step by step.
    /// </summary>
    void TouchCreature() => hands.Tap(world.Screen.Size / 2);

    void FindMatch()
    {
        if (IsInMatch)
            return;
        var modes = world.FindAll<UI_MainMenu_GameModeItem>().ToList();
        var mode =
            modes.Find(item => item.gameMode == (hasRival ? GameModeType.Unranked : GameModeType.Practice)) ?? modes[0];
        hands.Tap(Hands.MiddleOf(mode.Object));
        hands.Rest(1);
        if (world.FindAll<UI_MainMenu_AiMastersItem>().ToList() is { Count: > 0 } masters)
            hands.Tap(Hands.MiddleOf(masters[random.Next(masters.Count)].Object));
        hands.Rest(0.5f);
        Strike(Key.Enter);
        // Two players who search for each other need a few attempts.
        var refusals = hasRival ? Refusals : 0;
        for (var end = world.Clock.Now + Patience; !IsInMatch; hands.Rest(1))
        {
            if (world.Clock.Now > end)
            {
                diary.NoteDeadEnd("no match comes");
                return;
            }
            // If no opponent is found, the game offers the computer.
            if (Panels.PanelIsActive(General_UIPanelIds.VerseAI))
                Strike(refusals-- > 0 ? Key.Escape : Key.Enter);
            else if (!Panels.PanelIsActive(Hub_UIPanelIds.MatchMakingPopup))
                Strike(Key.Enter);
        }
    }

    void PlayMatch()
    {
        var (seen, since) = ("", world.Clock.Now);
        while (IsInMatch)
        {
            var state = GameplayService.gameState;
            var now = $"{Place} {state.turn} {string.Join(" ", Panels.ActivePanels)}";
            if (now != seen)
                (seen, since) = (now, world.Clock.Now);
            else if (world.Clock.Now > since + Patience)
            {
                diary.NoteDeadEnd(now);
                GameFSM.FSM.ChangeState("Hub");
                return;
            }
            GiveName();
            if (state is { gameStarted: true, gameEnded: false, currentPlayer.isActivePlayer: true }
                && GameplayService.gameplayUIManager is { inputEnabled: true } table)
                Act(table, state.currentPlayer);
            else if (HasWhim(4))
                PressSomething();
            // A new level may bring a new creature.
            else if (MeetsCreature && random.Next(2) == 0)
                TouchCreature();
            else if (!state.gameStarted || state.gameEnded)
                Strike(Key.Enter);
            hands.Rest(random.NextSingle());
        }
    }

    /// <summary>
    /// Plays a card, attacks, or ends the turn. Sometimes it ends the turn although more could be done.
    /// </summary>
    void Act(GameplayUIManager table, PlayerInfo own)
    {
        if (HasWhim(40))
        {
            PressSomething();
            return;
        }
        var cards = own.HandCards.OfType<CardView>().Where(static card => card.CardPlayable(true)).ToList();
        var fighters = own.BoardCards.OfType<BoardCreature>().Append(table.playerPlinthTarget)
            .Append(table.playerPowerHolder)
            .Where(static fighter => fighter.IsAlive() && fighter.CardPlayable(true)
                && fighter.GetTargets().Count > 0).ToList();
        if (cards.Count + fighters.Count == 0 || HasWhim(15))
        {
            diary.Did("the gong");
            hands.Tap(Hands.MiddleOf(Panels.GetPanel<PNL_GameplayUI>().GetPlayerEndTurnButton().Object));
        }
        else if (random.Next(cards.Count + fighters.Count) is var choice && choice < cards.Count)
            PlayCard(cards[choice], Hands.OnTable(table.playerBoard.Position));
        else
            Attack(fighters[choice - cards.Count]);
    }

    void PlayCard(CardView view, Vector2 board)
    {
        diary.Did(view.card.definition.name);
        var targets = view.RequireHandTargeting() || view.RequirePreBoardTargeting() ? view.GetTargets() : [];
        var target = targets.Count > 0 ? targets[random.Next(targets.Count)] : null;
        hands.Drag(Hands.OnTable(view.Object.Position), target is not null
            && view.RequireHandTargeting() ? On(target) : board);
        hands.Rest(1);
        // A fighter whose ability needs a target waits above the board until one is chosen.
        if (target.IsAlive() && !view.RequireHandTargeting())
            hands.Tap(On(target));
    }

    void Attack(BoardCreature fighter)
    {
        diary.Did("an attack");
        var targets = fighter.GetTargets();
        hands.Drag(On(fighter), On(targets[random.Next(targets.Count)]));
    }

    static Vector2 On(BoardCreature fighter) => Hands.OnTable(fighter.Object.Position);

    Vector2 SomePlace() => world.Screen.Size * new Vector2(random.NextSingle(), random.NextSingle());
}
