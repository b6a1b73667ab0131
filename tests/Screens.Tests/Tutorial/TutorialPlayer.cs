/*
 * Drives the game through the tutorial with simulated input. On each pass of FollowInstructions,
 * FindInstruction inspects the visible panels and overlays and returns a name with a matching
 * action, which is run through PlayerInput; with no instruction, one frame passes. LastInstruction
 * is the state kept between passes: it separates new instructions from repeated ones and enables
 * the additional Enter in the main menu. TapAndDragEverything is not part of the loop. Tests call
 * it from onInstruction to try other actions before the expected one.
 */
using System.Diagnostics;
using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Account;
using Korvu.Game.Screens.Creation;
using Korvu.Game.Screens.MainMenu;
using Korvu.Game.Screens.Popups;
using Korvu.Game.Tests.UI;
using Korvu.Game.Tutorial;
using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.Tutorial.Instructions;
using Korvu.Game.Tutorial.Overlays;
using Korvu.Game.UI.Alerts;

namespace Korvu.Screens.Tests.Tutorial;

/// <param name="continueKey">The key that continues dialogues, or null to tap instead.</param>
sealed class TutorialPlayer(World world, PlayerInput input, Key? continueKey = null)
{
    /// <summary>
    /// Both limits count from the last new instruction. The second one counts passes of the loop,
    /// and one pass can run several frames when its action is a drag or a long wait.
    /// </summary>
    const float TimeoutSeconds = 60;
    const int TimeoutFrames = 3000;

    /// <summary>
    /// FSMReady comes first, so that the state path is not read before the state machine is ready.
    /// </summary>
    static bool IsTutorialOver =>
        GameFSM.FSMReady && GameFSM.FSM.CurrentStatePath == "Hub.MainMenu" && FTUEService.HasCompletedFTUE;

    /// <summary>
    /// Y counts upwards, so this lies near the upper edge: about (563, 714) on a screen of 1024 by
    /// 768.
    /// </summary>
    Vector2 EmptyPosition => world.Screen.Size * new Vector2(0.55f, 0.93f);

    static Vector2 BoardPosition =>
        PlayerInput.GetScreenPosition(GameplayService.gameplayUIManager!.playerBoard.Position);

    public string LastInstruction { get; private set; } = "the start";

    /// <param name="onInstruction">Receives the name of each new instruction before the player follows it.</param>
    public void FollowInstructions(Action<string>? onInstruction = null, Func<bool>? stopWhen = null)
    {
        var (instructionTimer, frameCount) = (Stopwatch.StartNew(), 0);
        // A given stopWhen replaces the usual end, so the loop can stop in the middle of the
        // tutorial. It is checked before the next instruction is looked up, which leaves that
        // instruction unfollowed.
        while (!(stopWhen?.Invoke() ?? IsTutorialOver))
        {
            var (instruction, follow) = FindInstruction();
            if (instruction is null)
            {
                input.WaitOneFrame();
                // The game runs faster than real time, so the server needs this pause to answer.
                Thread.Sleep(1);
            }
            else
            {
                // The timer restarts before the callback, so time spent in onInstruction counts
                // towards the limit. Repeated instructions skip this block but are followed again.
                if (instruction != LastInstruction)
                {
                    (LastInstruction, instructionTimer, frameCount) = (instruction, Stopwatch.StartNew(), 0);
                    onInstruction?.Invoke(instruction);
                }
                // FindInstruction returns an action whenever it returns a name, so this is not
                // null here.
                follow!();
            }
            // A busy machine runs few frames within the time limit, so both limits must be exceeded.
            if (++frameCount > TimeoutFrames && instructionTimer.Elapsed.TotalSeconds > TimeoutSeconds)
                throw new TimeoutException($"Nothing comes after '{LastInstruction}' in "
                    + $"{(GameFSM.FSMReady ? GameFSM.FSM.CurrentStatePath : "the start")}.");
        }
    }

    public void Wait(float seconds) => input.WaitSeconds(seconds);

    /// <summary>
    /// Ending the turn comes first, and then each card, fighter and power is tapped, dragged to the
    /// bottom, dragged to the opponent and held. Before the match has started, the two taps on the
    /// empty position are all that happens.
    /// </summary>
    public void TapAndDragEverything()
    {
        input.Tap(EmptyPosition);
        input.Tap(EmptyPosition);
        if (GameplayService.gameplayUIManager is not { } battle || !GameplayService.gameState.gameStarted)
            return;
        input.Tap(GetCenter(MatchAnchors.EndTurnButton));
        var bottomOfScreen = world.Screen.Size * new Vector2(0.4f, 0.05f);
        var opponentPosition = PlayerInput.GetScreenPosition(battle.opponentPlinthTarget.Object.Position);
        var player = GameplayService.gameState.currentPlayer!;
        // The array is a copy made after the tap on the end turn button. Playing a card changes
        // the player's lists, but not this loop.
        Component[] items = [.. player.HandCards.OfType<CardView>(), .. player.BoardCards.OfType<BoardCreature>(),
            battle.playerPlinthTarget, battle.playerPowerHolder];
        foreach (var item in items)
        {
            // An earlier drag may have used up or destroyed an item that was still there when the
            // array was made.
            if (!item.IsAlive())
                continue;
            // Read once for each item, so the later gestures aim at this place even if the first
            // ones moved the item.
            var position = PlayerInput.GetScreenPosition(item.Object.Position);
            input.Tap(position);
            input.Drag(position, bottomOfScreen);
            input.Drag(position, opponentPosition);
            // A press this long opens a fighter's preview.
            for (var i = 0; i < 10; i++)
                input.RunFrameWithPointer(position, isPressed: true);
            // The ten frames above leave the pointer pressed; this tap moves it away from the item
            // and releases it.
            input.Tap(EmptyPosition);
        }
    }

    (string? Name, Action? Follow) FindInstruction()
    {
        // Overlays may already be visible while the match is busy, but following them has to wait
        // until it is idle.
        var isMatchBusy = !TutorialMatch.IsIdle;
        if (isMatchBusy)
            return default;
        if (FindVisible<PNL_TextInputPopup>() is not null || FindVisible<PNL_AccountCreation>() is not null)
            return ("name", () => EnterName("Momo"));
        // Cuts the first four characters from the ID without checking them, so the tests see names
        // such as Dialogue_Torvik_Korv_Intro_1.
        if (FindVisible<PNL_DialoguePopup>() is { } dialogue)
            return (FTUEIDFinder.GetFTUEID(dialogue.DialogueText.AssignedLocID)!["Tut_".Length..], Continue);
        // The name ends with the type of the continue source, as in
        // attack-FighterAttackContinueSource. The two ends are read when the drag starts, so an
        // arrow that moved during onInstruction is still followed correctly.
        if (world.FindAll<WSArrowOverlay>()
            .FirstOrDefault(static arrow => arrow.continueSource is not null) is { } attackArrow)
            return ("attack-" + attackArrow.continueSource!.GetType().Name, () =>
                input.Drag(PlayerInput.GetScreenPosition(attackArrow.From),
                    PlayerInput.GetScreenPosition(attackArrow.To)));
        // Overlays without a continue source or a target are ignored, since there is nothing to
        // wait for or to aim at.
        var overlays = world.FindAll<UIOverlay>()
            .Where(static overlay => overlay is { continueSource: not null, TargetMarker: not null }).ToList();
        // Arrows take precedence over callouts: if both are visible, the target of the arrow must
        // be tapped or its card dragged, and pressing on as for a plain callout would be the wrong
        // action.
        if (overlays.OfType<SSArrowOverlay>().FirstOrDefault() is { } screenArrow)
        {
            var position = GetCenter(screenArrow.TargetMarker!);
            return (GetInstructionName(overlays, screenArrow), screenArrow.continueSource is CardPlayedContinueSource
                ? () => input.Drag(position, BoardPosition) : () => input.Tap(position));
        }
        if (overlays.OfType<CalloutOverlay>().FirstOrDefault() is { } callout)
            return (GetInstructionName(overlays, callout), callout.continueSource is FighterAttackContinueSource
                ? AttackWithReadyFighter : Continue);
        if (FindVisible<KorvCreation_DisciplineSelection>() is not null)
            return ("discipline", () => input.Press(Key.Enter));
        // Until the trait display is shown, a tap in the middle reveals the Korvu; after that,
        // Enter leads on.
        if (FindVisible<KorvCreation_Appearance>() is { HasKorvu: true } page)
            return page.IsTraitDisplayShown ? ("next", () => input.Press(Key.Enter))
                : ("reveal", () => input.Tap(world.Screen.Size / 2));
        // Imitates people who press Enter again when the main menu opens, before the next dialogue appears.
        if (LastInstruction == "discipline" && FindVisible<PNL_MainMenu>() is not null)
            return (LastInstruction, () => input.Press(Key.Enter));
        // The check above returns LastInstruction unchanged, so the additional Enter does not
        // reach onInstruction as a new instruction.
        return default;
    }

    /// <summary>
    /// The first callout determines the name, also for an arrow that appears with it. This tells
    /// apart steps that would otherwise share the name SSArrowOverlay.
    /// </summary>
    static string GetInstructionName(List<UIOverlay> overlays, UIOverlay overlay) =>
        overlays.OfType<CalloutOverlay>().FirstOrDefault() is { } callout
        ? FTUEIDFinder.GetFTUEID(((UILocLabelBase)callout.displayText).AssignedLocID)!["Tut_".Length..]
        : overlay.GetType().Name;

    void Continue()
    {
        if (continueKey is { } key)
            input.Press(key);
        else
            input.Tap(EmptyPosition);
    }

    /// <summary>
    /// The match may have ended or no fighter may be ready. One frame then passes, and the loop
    /// tries again if the callout is still there.
    /// </summary>
    void AttackWithReadyFighter()
    {
        if (GameplayService.gameplayUIManager?.opponentPlinthTarget is { } opponentHero
            && GameplayService.gameState.currentPlayer is { } player
            && player.BoardCards.OfType<BoardCreature>()
                .FirstOrDefault(static fighter =>
                    fighter.IsAlive() && fighter.CardPlayable(checkEndTurnAction: true)) is { } attacker)
            input.Drag(PlayerInput.GetScreenPosition(attacker.Object.Position),
                PlayerInput.GetScreenPosition(opponentHero.Object.Position));
        else
            input.WaitOneFrame();
    }

    void EnterName(string name)
    {
        input.Type(name);
        input.Press(Key.Enter);
        // Without this wait, the next pass could find the panel still open and type the name a
        // second time. After 40 rounds it gives up waiting and leaves the decision to the loop.
        for (var i = 0; i < 40 && FindVisible<PNL_AccountCreation>() is not null; i++)
        {
            input.WaitOneFrame();
            Thread.Sleep(5);
        }
    }

    /// <summary>
    /// Hidden panels can still be found in the world, so a UIPanel must also be in the state "On".
    /// </summary>
    T? FindVisible<T>() where T : Component => world.FindAll<T>()
        .FirstOrDefault(static found => found is not Quorvell.UIPanels.UIPanel { CurrentState: not "On" });

    static Vector2 GetCenter(OverlayAnchor anchor) =>
        AnchorRegistry.TryGetAnchorMarker(anchor, out var marker) ? GetCenter(marker) : default;

    /// <summary>
    /// Markers in world space compute their own screen position; for others the center of their
    /// object on the screen is used.
    /// </summary>
    static Vector2 GetCenter(AnchorMarker marker) => marker.space == AnchorReplicationSpace.World
        ? marker.GetAnchorPositionSS() : PlayerInput.GetScreenCenter(marker.Object);
}
