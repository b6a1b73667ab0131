/*
 * Supplies the vocabulary in which the tutorial's scripts are written. Each member creates a new
 * instruction and fills in its fields, and Scene gathers instructions into a named set.
 * WithoutWaiting marks the steps that run beside later ones; the paw, highlight, arrow and Allow
 * steps already include it. Target lets the pointing steps take an anchor of the menu, the match
 * or the Korvu creation, or a card id with a place on that card.
 */
using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.Tutorial.Blackboards;
using Korvu.Game.Tutorial.Instructions;
using Korvu.Game.Tutorial.Overlays;
using static Korvu.Game.Tutorial.Instructions.MoveKavomariInstruction;

namespace Korvu.Game.Tutorial.Script;

/// <summary>
/// Creates the steps of the tutorial's scripts. Torvik is the player's teacher and also the opponent in the tutorial's
/// match.
/// </summary>
static class ScriptSteps
{
    /// <summary>
    /// Keeps the steps in the order of the arguments, on which the scripts rely.
    /// </summary>
    public static InstructionSet Scene(string name, params IEnumerable<Instruction> steps) => new(name, steps);

    public static Instruction Say(LocID lineId) => new DialogueInstruction { dialogueLocID = lineId };

    public static Instruction Pause(float seconds) => new DelayInstruction { delayTime = seconds };

    public static Instruction FadeOut(float seconds) => new FadeToBlackInstruction { duration = seconds };

    public static Instruction FadeIn(float seconds) => new UnfadeFromBlack { duration = seconds };

    /// <summary>Lets the next step start before the given step is complete.</summary>
    public static Instruction WithoutWaiting(Instruction step)
    {
        // Sets the flag on the given object and returns that object, not a copy. This is harmless
        // for a step made on the spot, but would affect each other use of a shared one.
        step.sequential = false;
        return step;
    }

    /// <summary>
    /// Holds up the script until continueSource occurs, a tap on the screen unless another is
    /// given. Hints that should show at the same time must therefore come before it.
    /// </summary>
    public static Instruction PointAndExplain(LocID text, Target target, UIOverlayOrientation direction,
        ContinueSourceEnum continueSource = ContinueSourceEnum.ScreenTap) =>
        new CalloutInstruction
        {
            calloutText = text, anchor = target.Anchor, anchorInstanceID = target.Card,
            orientation = direction, continueSource = continueSource,
        };

    /// <summary>Shows a paw that demonstrates what to press or drag.</summary>
    public static Instruction PointWithPaw(Target target, UIOverlayOrientation direction,
        ContinueSourceEnum continueSource) =>
        WithoutWaiting(new ArrowOverlayInstruction
        {
            anchor = target.Anchor, anchorInstanceID = target.Card, orientation = direction,
            continueSource = continueSource,
        });

    /// <summary>
    /// The default matches that of PointAndExplain, so a highlight followed by a callout ends with
    /// the same tap. Pass the same source to both when the player has to do something else.
    /// </summary>
    public static Instruction Highlight(Target target,
        ContinueSourceEnum continueSource = ContinueSourceEnum.ScreenTap) =>
        WithoutWaiting(new HighlightInstruction
        {
            anchor = target.Anchor, anchorInstanceID = target.Card, continueSource = continueSource,
        });

    /// <summary>
    /// An end on a card needs the card's id as well as the anchor, so both parts of each target are
    /// passed on.
    /// </summary>
    public static Instruction ShowArrow(Target from, Target to, ContinueSourceEnum continueSource) =>
        WithoutWaiting(new WorldArrowInstruction
        {
            from = from.Anchor, fromInstance = from.Card, to = to.Anchor, toInstance = to.Card,
            continueSource = continueSource,
        });

    public static Instruction StartMatch => new StartGameInstruction();

    public static Instruction PlayerDraws(int card) => new DrawCardInstruction { cardID = card };

    public static Instruction TorvikPlays(int card) => new DrawAndPlayCardInstruction { cardID = card };

    public static Instruction TorvikAttacks(int attackerCard, int targetCard) =>
        new AIBoardCreatureAttackAction { attackingCardID = attackerCard, attackedCardID = targetCard };

    public static Instruction TorvikEndsTurn => new EndAITurnInstruction();

    /// <summary>
    /// Does not wait, so the hints for the allowed move can follow at once. Only the listed actions
    /// change; others keep their state.
    /// </summary>
    public static Instruction Allow(params IEnumerable<BlockablePlayerActions> actions) =>
        WithoutWaiting(new BlockActionsInstruction { actionsToUnBlock = [.. actions] });

    /// <summary>
    /// Waits its turn in the script, unlike Allow, so it can close a scene after the player's move.
    /// </summary>
    public static Instruction Forbid(params IEnumerable<BlockablePlayerActions> actions) =>
        new BlockActionsInstruction { actionsToBlock = [.. actions] };

    public static Instruction PreviewCard(int card) => new PreviewCardInstruction { cardToPreview = card };

    public static Instruction HidePreview => new HideCardPreviewInstruction();

    public static Instruction WaitFor(WaitForPlayerActionTypes action) =>
        new WaitForPlayerAction { playerActionToWaitFor = action };

    /// <summary>
    /// The compiler picks this version or the one above by the enum, so a script can wait for match
    /// and creation events with the same word.
    /// </summary>
    public static Instruction WaitFor(WaitForKorvCreationTypes action) =>
        new WaitForKorvCreationAction { actionToWaitFor = action };

    public static Instruction HideButton(SetObjectActiveInstruction.AvailableObjects button) =>
        new SetObjectActiveInstruction { availableObjects = button };

    /// <summary>
    /// Must name the same button as the HideButton before it, or that button stays hidden.
    /// </summary>
    public static Instruction ShowButton(SetObjectActiveInstruction.AvailableObjects button) =>
        new SetObjectActiveInstruction { availableObjects = button, active = true };

    /// <summary>
    /// Sets no target position, so the instruction's default applies; MoveKorvuToPlinth names its
    /// target.
    /// </summary>
    public static Instruction MoveKorvuToCamera(float seconds) =>
        new MoveKavomariInstruction { animationDuration = seconds };

    public static Instruction MoveKorvuToPlinth(float seconds) =>
        new MoveKavomariInstruction { targetKavomariPosition = KavomariPosition.Plinth, animationDuration = seconds };

    /// <summary>
    /// Plays on the player's side unless another is given.
    /// </summary>
    public static Instruction PlayAnimation(KorvuAnimationType animation, TargetPlayer player = TargetPlayer.Player) =>
        new PlayKavomariAnimationInstruction { targetPlayer = player, animation = animation };

    /// <param name="Card">The card's id, or empty if the anchor is not on a card.</param>
    public readonly record struct Target(OverlayAnchor Anchor, string Card = "")
    {
        public static implicit operator Target(MatchAnchors anchor) => new(anchor);

        public static implicit operator Target(MainMenuAnchors anchor) => new(anchor);

        public static implicit operator Target(KorvCreationAnchors anchor) => new(anchor);

        /// <summary>
        /// Turns the id into text, since the instructions take it as a string: (540, CardLeft)
        /// gives the anchor CardLeft and Card "540".
        /// </summary>
        public static implicit operator Target((int CardId, CardAnchors Anchor) cardAnchor) =>
            new(cardAnchor.Anchor, $"{cardAnchor.CardId}");
    }
}
