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

/// <summary>Plays the tutorial by following its instructions, with mouse and keyboard.</summary>
/// <param name="continueKey">The key that continues dialogues. If it is null, a tap continues them.</param>
sealed class TutorialPlayer(World world, PlayerInput input, Key? continueKey = null)
{
    const float TimeoutSeconds = 60;
    const int TimeoutFrames = 3000;

    static bool IsTutorialOver =>
        GameFSM.FSMReady && GameFSM.FSM.CurrentStatePath == "Hub.MainMenu" && FTUEService.HasCompletedFTUE;

    /// <summary>A position on the screen where there is no card, fighter or button.</summary>
    Vector2 EmptyPosition => world.Screen.Size * new Vector2(0.55f, 0.93f);

    static Vector2 BoardPosition =>
        PlayerInput.GetScreenPosition(GameplayService.gameplayUIManager!.playerBoard.Position);

    /// <summary>The most recent instruction that the tutorial has given.</summary>
    public string LastInstruction { get; private set; } = "the start";

    /// <summary>
    /// Follows the instructions until <paramref name="stopWhen"/> is true, or by default until the tutorial is over.
    /// </summary>
    /// <param name="onInstruction">Called with each new instruction, before it is followed.</param>
    public void PlayTutorial(Action<string>? onInstruction = null, Func<bool>? stopWhen = null)
    {
        var (instructionTimer, frameCount) = (Stopwatch.StartNew(), 0);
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
                if (instruction != LastInstruction)
                {
                    (LastInstruction, instructionTimer, frameCount) = (instruction, Stopwatch.StartNew(), 0);
                    onInstruction?.Invoke(instruction);
                }
                follow!();
            }
            // A busy machine needs more time for the same number of frames, so both limits must be exceeded.
            if (++frameCount > TimeoutFrames && instructionTimer.Elapsed.TotalSeconds > TimeoutSeconds)
                throw new TimeoutException($"Nothing comes after '{LastInstruction}' in "
                    + $"{(GameFSM.FSMReady ? GameFSM.FSM.CurrentStatePath : "the start")}.");
        }
    }

    public void Wait(float seconds) => input.WaitOneFrame(seconds);

    /// <summary>
    /// Ignores the instructions: plays cards too early, attacks the wrong target, and presses other buttons.
    /// </summary>
    public void TryForbiddenActions()
    {
        input.Tap(EmptyPosition);
        input.Tap(EmptyPosition);
        if (GameplayService.gameplayUIManager is not { } battle || !GameplayService.gameState.gameStarted)
            return;
        var (player, bottomOfScreen, opponentPosition) =
            (GameplayService.gameState.currentPlayer!, world.Screen.Size * new Vector2(0.4f, 0.05f),
                PlayerInput.GetScreenPosition(battle.opponentPlinthTarget.Object.Position));
        input.Tap(GetCenter(MatchAnchors.EndTurnButton));
        foreach (var card in player.HandCards.OfType<CardView>().ToArray())
        {
            input.Drag(PlayerInput.GetScreenPosition(card.Object.Position), bottomOfScreen);
            input.Drag(PlayerInput.GetScreenPosition(card.Object.Position), opponentPosition);
        }
        foreach (var boardItem in player.BoardCards.OfType<BoardCreature>().Append(battle.playerPlinthTarget)
            .Append(battle.playerPowerHolder).ToArray())
        {
            if (!boardItem.IsAlive())
                continue;
            var position = PlayerInput.GetScreenPosition(boardItem.Object.Position);
            input.Tap(position);
            input.Drag(position, bottomOfScreen);
            input.Drag(position, opponentPosition);
            for (var i = 0; i < 10; i++)
                input.StepWithPointer(position, true);
            input.Tap(EmptyPosition);
        }
    }

    (string? Name, Action? Follow) FindInstruction()
    {
        if (!Table.IsIdle)
            return default;
        if (Find<PNL_TextInputPopup>() is not null || Find<PNL_AccountCreation>() is not null)
            return ("name", () => EnterName("Momo"));
        if (Find<PNL_DialoguePopup>() is { } dialogue)
            return (FTUEIDFinder.GetFTUEID(dialogue.DialogueText.AssignedLocID)!["Tut_".Length..], Continue);
        if (world.FindAll<WSArrowOverlay>()
            .FirstOrDefault(static arrow => arrow.continueSource is not null) is { } attackArrow)
            return ("attack-" + attackArrow.continueSource!.GetType().Name, () =>
                input.Drag(PlayerInput.GetScreenPosition(attackArrow.From),
                    PlayerInput.GetScreenPosition(attackArrow.To)));
        var overlays = world.FindAll<UIOverlay>()
            .Where(static overlay => overlay is { continueSource: not null, FollowedMarker: not null }).ToList();
        if (overlays.OfType<SSArrowOverlay>().FirstOrDefault() is { } tapArrow)
        {
            var position = GetCenter(tapArrow.FollowedMarker!);
            return (GetInstructionName(overlays, tapArrow), tapArrow.continueSource is CardPlayedContinueSource ? () =>
                input.Drag(position, BoardPosition) : () => input.Tap(position));
        }
        if (overlays.OfType<CalloutOverlay>().FirstOrDefault() is { } callout)
            return (GetInstructionName(overlays, callout), callout.continueSource is FighterAttackContinueSource
                ? AttackWithReadyFighter : Continue);
        if (Find<KorvCreation_DisciplineSelection>() is not null)
            return ("discipline", () => input.Press(Key.Enter));
        if (Find<KorvCreation_Appearance>() is { HasCreature: true } page)
            return page.IsNamed ? ("next", () => input.Press(Key.Enter))
                : ("reveal", () => input.Tap(world.Screen.Size / 2));
        // Some players press Enter again when the main menu opens, before the next dialogue appears.
        if (LastInstruction == "discipline" && Find<PNL_MainMenu>() is not null)
            return (LastInstruction, () => input.Press(Key.Enter));
        return default;
    }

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

    void AttackWithReadyFighter()
    {
        // The match may already be over if the player has ignored the instructions.
        if (GameplayService.gameplayUIManager?.opponentPlinthTarget is { } opponentHero
            && GameplayService.gameState.currentPlayer is { } player
            && player.BoardCards.OfType<BoardCreature>()
                .FirstOrDefault(static fighter => fighter.IsAlive() && fighter.CardPlayable(true)) is { } attacker)
            input.Drag(PlayerInput.GetScreenPosition(attacker.Object.Position),
                PlayerInput.GetScreenPosition(opponentHero.Object.Position));
        else
            input.WaitOneFrame();
    }

    void EnterName(string text)
    {
        input.Type(text);
        input.Press(Key.Enter);
        // Waits until the server has stored the name.
        for (var i = 0; i < 40 && Find<PNL_AccountCreation>() is not null; i++)
        {
            input.WaitOneFrame();
            Thread.Sleep(5);
        }
    }

    T? Find<T>() where T : Component => world.FindAll<T>()
        .FirstOrDefault(static found => found is not Quorvell.UIPanels.UIPanel { CurrentState: not "On" });

    static Vector2 GetCenter(OverlayAnchor anchor) =>
        AnchorRegistry.TryGetAnchorMarker(anchor, out var marker) ? GetCenter(marker) : default;

    static Vector2 GetCenter(AnchorMarker marker) => marker.space == AnchorReplicationSpace.World
        ? marker.GetAnchorPositionSS() : PlayerInput.GetCenter(marker.Object);
}
