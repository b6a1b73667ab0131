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
/// Plays the whole game with pointer and keyboard. Between matches it visits random menu screens and presses random
/// buttons there.
/// </summary>
/// <param name="hasOpponent">Whether a second game is running as an opponent.</param>
/// <param name="createsDeck">
/// Whether to open a chest and to create a deck before the first match, instead of pressing random buttons.
/// </param>
sealed class AutomaticPlayer(
    World world, PlayerInput input, EveningReport report, Random random, bool hasOpponent, bool createsDeck)
{
    /// <summary>
    /// If the player has not reached the main menu after this many actions and after <see cref="ServerTimeout"/>, this
    /// is reported as a dead end.
    /// </summary>
    const int MaxActionsToMainMenu = 40;

    /// <summary>While waiting for the second game, the player refuses this many matches against the computer.</summary>
    const int RefusedComputerOffers = 4;

    /// <summary>How long an answer of the server may take on a busy machine, in real seconds.</summary>
    const double ServerTimeout = 15;

    /// <summary>After the tutorial, popups with news appear within this time.</summary>
    const float MaxNewsDelaySeconds = 10;

    /// <summary>How long nothing may change before a dead end is reported. No turn is this long.</summary>
    const double DeadEndSeconds = 240;

    static string State => GameFSM.FSM.CurrentStatePath;

    static bool IsInMatch => State.StartsWith("CardGame");

    static bool IsNewCreatureShown => Panels.PanelIsActive(Hub_UIPanelIds.KavomariCreation);

    static UIPanelService Panels => Service.Get<UIPanelService>();

    /// <param name="visitsBetweenMatches">The number of menu screens to visit. If null, it is random.</param>
    public void Play(Func<bool> isOver, int? visitsBetweenMatches)
    {
        while (!isOver())
        {
            // A random button can delete the account. Then the tutorial starts again.
            if (!GameFSM.FSMReady || !FTUEService.HasCompletedFTUE)
                new TutorialPlayer(world, input).PlayTutorial();
            VisitMenus(visitsBetweenMatches);
            GoToMainMenu();
            if (createsDeck && report.MatchCount == 0)
            {
                input.WaitOneFrame(MaxNewsDelaySeconds);
                GoToMainMenu();
                new ChestOpener(world, input).Open();
                new DeckCreator(world, input, GoToMainMenu).Create();
            }
            FindMatch();
            if (!IsInMatch)
                continue;
            var opponent = NetworkingService.Client.OfflineMode ? "the computer" : "the other";
            PlayMatch();
            report.ReportMatch(opponent);
        }
    }

    void VisitMenus(int? visits)
    {
        if (visits is { } count)
        {
            for (var targetCount = report.VisitCount + count; !IsInMatch && report.VisitCount < targetCount;)
                DoRandomAction();
            return;
        }
        for (var actionsLeft = createsDeck ? 0 : random.Next(25); !IsInMatch && actionsLeft > 0; actionsLeft--)
            DoRandomAction();
    }

    bool ShouldPressRandomButton(int oneIn) => !createsDeck && random.Next(oneIn) == 0;

    void DoRandomAction()
    {
        switch (random.Next(10))
        {
            case 0:
                PressKey(Key.Escape);
                break;
            case 1:
                PressKey(Key.Enter);
                break;
            case 2:
                input.Drag(GetRandomPosition(), GetRandomPosition());
                break;
            default:
                PressRandomButton();
                break;
        }
        input.WaitOneFrame(random.NextSingle() * 2);
    }

    void PressRandomButton()
    {
        var buttons = input.FindButtons().ToList();
        if (buttons.Count == 0)
            return;
        var (button, position) = buttons[random.Next(buttons.Count)];
        report.AddAction(GetLabel(button));
        input.Tap(position);
    }

    static string GetLabel(Button button) =>
        button.Object.GetInChildren<TextMesh>()?.Text is { Length: > 0 } text ? text : button.Object.Name;

    void PressKey(Key key)
    {
        report.AddAction($"{key}");
        input.Press(key);
    }

    void GoToMainMenu()
    {
        var stopwatch = Stopwatch.StartNew();
        for (var i = 0; !MainMenu.IsUncovered && !IsInMatch; i++)
        {
            if (i > MaxActionsToMainMenu && stopwatch.Elapsed.TotalSeconds > ServerTimeout)
            {
                var buttons = input.FindButtons().Select(static found => GetLabel(found.Button));
                report.AddDeadEnd($"no way home, where one can press {string.Join(", ", buttons)}");
                (i, stopwatch) = (0, Stopwatch.StartNew());
                GameFSM.FSM.ChangeState("Hub");
            }
            EnterName();
            // The keys are random, because a fixed order could close and open the same popup forever.
            var choice = random.Next(3);
            if (choice == 0)
                PressKey(Key.Enter);
            else if (choice == 1 && IsNewCreatureShown)
                TapCreature();
            else if (choice == 1 && i > MaxActionsToMainMenu / 2)
                PressRandomButton();
            else
                PressKey(Key.Escape);
            input.WaitOneFrame(1);
        }
    }

    void EnterName()
    {
        if (Panels.PanelIsActive(General_UIPanelIds.TextInput))
            input.Type("Momo");
    }

    /// <summary>The game reveals a new creature step by step, and each step needs a tap.</summary>
    void TapCreature() => input.Tap(world.Screen.Size / 2);

    void FindMatch()
    {
        if (IsInMatch)
            return;
        var wantedMode = hasOpponent ? GameModeType.Unranked : GameModeType.Practice;
        var modes = world.FindAll<UI_MainMenu_GameModeItem>().ToList();
        var mode = modes.Find(item => item.gameMode == wantedMode) ?? modes[0];
        input.Tap(PlayerInput.GetCenter(mode.Object));
        input.WaitOneFrame(1);
        if (world.FindAll<UI_MainMenu_AiMastersItem>().ToList() is { Count: > 0 } masters)
            input.Tap(PlayerInput.GetCenter(masters[random.Next(masters.Count)].Object));
        input.WaitOneFrame(0.5f);
        PressKey(Key.Enter);
        var refusalsLeft = hasOpponent ? RefusedComputerOffers : 0;
        for (var end = world.Clock.Now + DeadEndSeconds; !IsInMatch; input.WaitOneFrame(1))
        {
            if (world.Clock.Now > end)
            {
                report.AddDeadEnd("no match comes");
                return;
            }
            // The panel VerseAI offers a match against the computer, because no opponent was found.
            if (Panels.PanelIsActive(General_UIPanelIds.VerseAI))
                PressKey(refusalsLeft-- > 0 ? Key.Escape : Key.Enter);
            else if (!Panels.PanelIsActive(Hub_UIPanelIds.MatchMakingPopup))
                PressKey(Key.Enter);
        }
    }

    void PlayMatch()
    {
        var (lastSituation, lastChange) = ("", world.Clock.Now);
        while (IsInMatch)
        {
            var match = GameplayService.gameState;
            var situation = $"{State} {match.turn} {string.Join(" ", Panels.ActivePanels)}";
            if (situation != lastSituation)
                (lastSituation, lastChange) = (situation, world.Clock.Now);
            else if (world.Clock.Now > lastChange + DeadEndSeconds)
            {
                report.AddDeadEnd(situation);
                GameFSM.FSM.ChangeState("Hub");
                return;
            }
            EnterName();
            if (match is { gameStarted: true, gameEnded: false, currentPlayer.isActivePlayer: true }
                && GameplayService.gameplayUIManager is { inputEnabled: true } battle)
                TakeAction(battle, match.currentPlayer);
            else if (ShouldPressRandomButton(oneIn: 4))
                PressRandomButton();
            // After the match, a new level can bring a new creature.
            else if (IsNewCreatureShown && random.Next(2) == 0)
                TapCreature();
            else if (!match.gameStarted || match.gameEnded)
                PressKey(Key.Enter);
            input.WaitOneFrame(random.NextSingle());
        }
    }

    /// <summary>Plays a card, attacks, or ends the turn.</summary>
    void TakeAction(GameplayUIManager battle, PlayerInfo player)
    {
        if (ShouldPressRandomButton(oneIn: 40))
        {
            PressRandomButton();
            return;
        }
        var cards = player.HandCards.OfType<CardView>().Where(static card => card.CardPlayable(true)).ToList();
        var attackers = player.BoardCards.OfType<BoardCreature>()
            .Append(battle.playerPlinthTarget)
            .Append(battle.playerPowerHolder)
            .Where(static attacker => attacker.IsAlive() && attacker.CardPlayable(true)
                && attacker.GetTargets().Count > 0)
            .ToList();
        if (cards.Count + attackers.Count == 0 || ShouldPressRandomButton(oneIn: 15))
        {
            report.AddAction("the gong");
            input.Tap(PlayerInput.GetCenter(Panels.GetPanel<PNL_GameplayUI>().GetPlayerEndTurnButton().Object));
            return;
        }
        var choice = random.Next(cards.Count + attackers.Count);
        if (choice < cards.Count)
            PlayCard(cards[choice], PlayerInput.GetScreenPosition(battle.playerBoard.Position));
        else
            Attack(attackers[choice - cards.Count]);
    }

    void PlayCard(CardView view, Vector2 boardPosition)
    {
        report.AddAction(view.card.definition.name);
        var needsTarget = view.RequireHandTargeting() || view.RequirePreBoardTargeting();
        var targets = needsTarget ? view.GetTargets() : [];
        var target = targets.Count > 0 ? targets[random.Next(targets.Count)] : null;
        var isDraggedToTarget = target is not null && view.RequireHandTargeting();
        input.Drag(PlayerInput.GetScreenPosition(view.Object.Position),
            isDraggedToTarget ? GetScreenPosition(target!) : boardPosition);
        input.WaitOneFrame(1);
        // A fighter whose ability needs a target waits above the board until the player taps this target.
        if (target.IsAlive() && !view.RequireHandTargeting())
            input.Tap(GetScreenPosition(target));
    }

    void Attack(BoardCreature attacker)
    {
        report.AddAction("an attack");
        var targets = attacker.GetTargets();
        input.Drag(GetScreenPosition(attacker), GetScreenPosition(targets[random.Next(targets.Count)]));
    }

    static Vector2 GetScreenPosition(BoardCreature creature) => PlayerInput.GetScreenPosition(creature.Object.Position);

    Vector2 GetRandomPosition() => world.Screen.Size * new Vector2(random.NextSingle(), random.NextSingle());
}
