/*
 * Builds the instructions of a tutorial script from short calls. Each method or property creates a
 * new instruction and fills in its fields; the effect comes only when the instruction is run.
 * Steps that accompany another one pass through Meanwhile, which clears their sequential flag.
 * Spot turns the different kinds of anchors into one type, so that Tell, Paw, Spotlight and Lead
 * accept any of them.
 */
using Korvu.Game.Tutorial.Anchors;
using Korvu.Game.Tutorial.Blackboards;
using Korvu.Game.Tutorial.Instructions;
using Korvu.Game.Tutorial.Overlays;
using static Korvu.Game.Tutorial.Instructions.MoveKavomariInstruction;

namespace Korvu.Game.Tutorial.Script;

/// <summary>Short names for the steps of the script.</summary>
static class Cues
{
    /// <summary>
    /// The order of the arguments is the order of the steps, so an accompanying step must stand
    /// before the step that it accompanies.
    /// </summary>
    public static InstructionSet Scene(string name, params IEnumerable<Instruction> steps) => new(name, steps);

    // Dialogues and highlights.
    public static Instruction Say(LocID line) => new DialogueInstruction { dialogueLocID = line };

    public static Instruction Pause(float seconds) => new DelayInstruction { delayTime = seconds };

    public static Instruction Dark(float seconds) => new FadeToBlackInstruction { duration = seconds };

    public static Instruction Light(float seconds) => new UnfadeFromBlack { duration = seconds };

    /// <summary>Starts the next step at once. The step after that waits for both.</summary>
    public static Instruction Meanwhile(Instruction step)
    {
        // Changes the given step itself and returns the same object, so a step that is stored and
        // used twice would change in both places.
        step.sequential = false;
        return step;
    }

    // Overlays. The direction says where the speech bubble or the paw points.
    public static Instruction Tell(LocID text, Spot spot, UIOverlayOrientation points,
        ContinueSourceEnum until = ContinueSourceEnum.ScreenTap) =>
        new CalloutInstruction
        {
            calloutText = text, anchor = spot.Anchor, anchorInstanceID = spot.Card,
            orientation = points, continueSource = until,
        };

    /// <summary>
    /// Does not hold up the script, so a Tell that follows appears together with the paw. Give both
    /// the same until, so that one action of the player ends both.
    /// </summary>
    public static Instruction Paw(Spot spot, UIOverlayOrientation points, ContinueSourceEnum until) =>
        Meanwhile(new ArrowOverlayInstruction
        {
            anchor = spot.Anchor, anchorInstanceID = spot.Card, orientation = points, continueSource = until,
        });

    /// <summary>
    /// Ends with a screen tap by default, like Tell, so the same tap can end a spotlight and the
    /// text beside it.
    /// </summary>
    public static Instruction Spotlight(Spot spot, ContinueSourceEnum until = ContinueSourceEnum.ScreenTap) =>
        Meanwhile(new HighlightInstruction
        {
            anchor = spot.Anchor, anchorInstanceID = spot.Card, continueSource = until,
        });

    /// <summary>
    /// Each end has its own anchor and card id, so an arrow can lead from a card to an anchor that
    /// is not on a card.
    /// </summary>
    public static Instruction Lead(Spot from, Spot to, ContinueSourceEnum until) => Meanwhile(new WorldArrowInstruction
    {
        from = from.Anchor, fromInstance = from.Card, to = to.Anchor, toInstance = to.Card, continueSource = until,
    });

    /// <summary>Hides a button while somebody speaks, so that nobody wonders why it does not work.</summary>
    public static Instruction TakeAway(SetObjectActiveInstruction.AvailableObjects key) =>
        new SetObjectActiveInstruction { availableObjects = key };

    /// <summary>
    /// Differs from TakeAway only in setting active, so the two calls must name the same key to
    /// undo each other.
    /// </summary>
    public static Instruction BringBack(SetObjectActiveInstruction.AvailableObjects key) =>
        new SetObjectActiveInstruction { availableObjects = key, active = true };

    // Steps of the match.
    public static Instruction Begin => new StartGameInstruction();

    public static Instruction Deal(int card) => new DrawCardInstruction { cardID = card };

    public static Instruction MasterPlays(int card) => new DrawAndPlayCardInstruction { cardID = card };

    public static Instruction MasterAttacks(int with, int whom) =>
        new AIBoardCreatureAttackAction { attackingCardID = with, attackedCardID = whom };

    public static Instruction MasterEndsTurn => new EndAITurnInstruction();

    /// <summary>
    /// Lets the script go on at once, so the hints for the allowed action can follow directly.
    /// Forbid is not wrapped in this way.
    /// </summary>
    public static Instruction Allow(params IEnumerable<BlockablePlayerActions> actions) =>
        Meanwhile(new BlockActionsInstruction { actionsToUnBlock = [.. actions] });

    public static Instruction Forbid(params IEnumerable<BlockablePlayerActions> actions) =>
        new BlockActionsInstruction { actionsToBlock = [.. actions] };

    public static Instruction Show(int card) => new PreviewCardInstruction { cardToPreview = card };

    public static Instruction PutAway => new HideCardPreviewInstruction();

    public static Instruction Until(WaitForPlayerActionTypes action) =>
        new WaitForPlayerAction { playerActionToWaitFor = action };

    /// <summary>
    /// The type of the enum value picks between the two versions of Until.
    /// </summary>
    public static Instruction Until(WaitForKorvCreationTypes action) =>
        new WaitForKorvCreationAction { actionToWaitFor = action };

    /// <summary>
    /// Leaves the target position at the instruction's default, whereas StepBack names the plinth.
    /// </summary>
    public static Instruction StepForward(float seconds) => new MoveKavomariInstruction { animationDuration = seconds };

    public static Instruction StepBack(float seconds) =>
        new MoveKavomariInstruction { targetKavomariPosition = KavomariPosition.Plinth, animationDuration = seconds };

    public static Instruction Act(KorvuAnimationType animation, TargetPlayer who = TargetPlayer.Player) =>
        new PlayKavomariAnimationInstruction { targetPlayer = who, animation = animation };

    /// <summary>An anchor, and for anchors on cards also the id of the card.</summary>
    public readonly record struct Spot(OverlayAnchor Anchor, string Card = "")
    {
        public static implicit operator Spot(MatchAnchors anchor) => new(anchor);

        public static implicit operator Spot(MainMenuAnchors anchor) => new(anchor);

        public static implicit operator Spot(KorvCreationAnchors anchor) => new(anchor);

        /// <summary>
        /// Writes the card's number as text: (36, CardCenter) becomes the anchor CardCenter with
        /// Card "36". The other conversions leave Card empty.
        /// </summary>
        public static implicit operator Spot((int Card, CardAnchors Place) at) => new(at.Place, $"{at.Card}");
    }
}
