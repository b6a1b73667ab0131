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

/// <summary>Plays matches with pointer and keyboard, and presses random buttons in the menus between them.</summary>
/// <param name="playsSensibly">
/// Whether to open a chest and create a deck before the first match, and press no random buttons during matches.
/// </param>
sealed class AutomaticPlayer(
    World world, PlayerInput input, EveningReport report, Random random, bool isOtherGameRunning, bool playsSensibly)
{
    const int MaxActionsToMainMenu = 40;

    /// <summary>
    /// The player looks for the main menu at least this long before reporting a dead end. Real time counts, because the
    /// server does not answer faster when the game runs faster.
    /// </summary>
    const double MinRealSecondsToDeadEnd = 15;

    /// <summary>How often the player refuses a match against the computer before accepting one.</summary>
    const int MaxRefusals = 4;

    /// <summary>After the tutorial, popups with news appear within this time.</summary>
    const float MaxNewsDelaySeconds = 10;

    /// <summary>Measured in game time. Must be longer than any turn.</summary>
    const double DeadEndSeconds = 240;

    static string StatePath => GameFSM.FSM.CurrentStatePath;

    static bool IsInMatch => StatePath.StartsWith("CardGame");

    static bool IsNewKorvuShown => Panels.PanelIsActive(Hub_UIPanelIds.KavomariCreation);

    static UIPanelService Panels => Service.Get<UIPanelService>();

    /// <param name="visitsBetweenMatches">
    /// How many menu screens to visit. If null, a sensible player goes directly to the next match, and any other
    /// player first performs a random number of actions in the menus.
    /// </param>
    public void Play(Func<bool> isOver, int? visitsBetweenMatches)
    {
        while (!isOver())
        {
            // A new player starts with the tutorial, also after a random button has deleted the account.
            if (!GameFSM.FSMReady || !FTUEService.HasCompletedFTUE)
                new TutorialPlayer(world, input).FollowInstructions();
            VisitMenus(visitsBetweenMatches);
            GoToMainMenu();
            if (playsSensibly && report.MatchCount == 0)
            {
                input.WaitSeconds(MaxNewsDelaySeconds);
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

    void VisitMenus(int? visitCount)
    {
        if (visitCount is not null)
        {
            for (var finalVisitCount = report.MenuVisitCount + visitCount;
                !IsInMatch && report.MenuVisitCount < finalVisitCount;)
                DoRandomAction();
            return;
        }
        for (var actionsLeft = playsSensibly ? 0 : random.Next(25); !IsInMatch && actionsLeft > 0; actionsLeft--)
            DoRandomAction();
    }

    bool ShouldPressRandomButton(int oneIn) => !playsSensibly && random.Next(oneIn) == 0;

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
        input.WaitSeconds(random.NextSingle() * 2);
    }

    void PressRandomButton()
    {
        var buttons = input.FindClickableButtons().ToList();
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
        for (var actionCount = 0; !MainMenu.IsOpenAndUncovered && !IsInMatch; actionCount++)
        {
            if (actionCount > MaxActionsToMainMenu && stopwatch.Elapsed.TotalSeconds > MinRealSecondsToDeadEnd)
            {
                var buttons = input.FindClickableButtons().Select(static found => GetLabel(found.Button));
                report.AddDeadEnd($"no way home, where one can press {string.Join(", ", buttons)}");
                (actionCount, stopwatch) = (0, Stopwatch.StartNew());
                GameFSM.FSM.ChangeState("Hub");
            }
            EnterName();
            // The keys are random, because a fixed order could close and open the same popup forever.
            var choice = random.Next(3);
            if (choice == 0)
                PressKey(Key.Enter);
            else if (choice == 1 && IsNewKorvuShown)
                TapNewKorvu();
            else if (choice == 1 && actionCount > MaxActionsToMainMenu / 2)
                PressRandomButton();
            else
                PressKey(Key.Escape);
            input.WaitSeconds(1);
        }
    }

    void EnterName()
    {
        if (Panels.PanelIsActive(General_UIPanelIds.TextInput))
            input.Type("Momo");
    }

    void TapNewKorvu() => input.Tap(world.Screen.Size / 2);

    void FindMatch()
    {
        if (IsInMatch)
            return;
        var wantedMode = isOtherGameRunning ? GameModeType.Unranked : GameModeType.Practice;
        var modeItems = world.FindAll<UI_MainMenu_GameModeItem>().ToList();
        var modeItem = modeItems.Find(item => item.gameMode == wantedMode) ?? modeItems[0];
        input.Tap(PlayerInput.GetScreenCenter(modeItem.Object));
        input.WaitSeconds(1);
        if (world.FindAll<UI_MainMenu_AiMastersItem>().ToList() is { Count: > 0 } masters)
            input.Tap(PlayerInput.GetScreenCenter(masters[random.Next(masters.Count)].Object));
        input.WaitSeconds(0.5f);
        PressKey(Key.Enter);
        var refusalsLeft = isOtherGameRunning ? MaxRefusals : 0;
        for (var deadline = world.Clock.Now + DeadEndSeconds; !IsInMatch; input.WaitSeconds(1))
        {
            if (world.Clock.Now > deadline)
            {
                report.AddDeadEnd("no match comes");
                return;
            }
            // VerseAI offers a match against the computer.
            if (Panels.PanelIsActive(General_UIPanelIds.VerseAI))
                PressKey(refusalsLeft-- > 0 ? Key.Escape : Key.Enter);
            else if (!Panels.PanelIsActive(Hub_UIPanelIds.MatchMakingPopup))
                PressKey(Key.Enter);
        }
    }

    void PlayMatch()
    {
        var (lastSituation, lastChangeTime) = ("", world.Clock.Now);
        while (IsInMatch)
        {
            var match = GameplayService.gameState;
            var situation = $"{StatePath} {match.turn} {string.Join(" ", Panels.ActivePanels)}";
            if (situation != lastSituation)
                (lastSituation, lastChangeTime) = (situation, world.Clock.Now);
            else if (world.Clock.Now > lastChangeTime + DeadEndSeconds)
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
            // After a match, the player can get a new Korvu for a new level.
            else if (IsNewKorvuShown && random.Next(2) == 0)
                TapNewKorvu();
            else if (!match.gameStarted || match.gameEnded)
                PressKey(Key.Enter);
            input.WaitSeconds(random.NextSingle());
        }
    }

    void TakeAction(GameplayUIManager battle, PlayerInfo player)
    {
        if (ShouldPressRandomButton(oneIn: 40))
        {
            PressRandomButton();
            return;
        }
        var boardPosition = PlayerInput.GetScreenPosition(battle.playerBoard.Position);
        var playCardActions = player.HandCards.OfType<CardView>()
            .Where(static card => card.CardPlayable(checkEndTurnAction: true))
            .Select(card => (Action)(() => PlayCard(card, boardPosition)));
        // The hero and the power are used like fighters: the player drags them to a target.
        var attackActions = player.BoardCards.OfType<BoardCreature>()
            .Append(battle.playerPlinthTarget)
            .Append(battle.playerPowerHolder)
            .Where(static attacker => attacker.IsAlive() && attacker.CardPlayable(checkEndTurnAction: true)
                && attacker.GetTargets().Count > 0)
            .Select(attacker => (Action)(() => Attack(attacker)));
        var actions = playCardActions.Concat(attackActions).ToList();
        if (actions.Count == 0 || ShouldPressRandomButton(oneIn: 15))
        {
            report.AddAction("the gong");
            input.Tap(PlayerInput.GetScreenCenter(Panels.GetPanel<PNL_GameplayUI>().GetPlayerEndTurnButton().Object));
            return;
        }
        actions[random.Next(actions.Count)]();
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
        input.WaitSeconds(1);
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

    static Vector2 GetScreenPosition(BoardCreature view) => PlayerInput.GetScreenPosition(view.Object.Position);

    Vector2 GetRandomPosition() => world.Screen.Size * new Vector2(random.NextSingle(), random.NextSingle());
}
