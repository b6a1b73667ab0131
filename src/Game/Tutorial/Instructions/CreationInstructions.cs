/*
 * Guides the player through the creation of a Korvu. The waiting steps listen for one event
 * through CompleteOnEvent, which removes its listener when the event arrives, and
 * SetObjectActiveInstruction switches a button and completes at once.
 */
using Korvu.Events;
using Korvu.FTUE.Events;
using Korvu.Game.Tutorial.Anchors;
using Korvu.UI;

namespace Korvu.Game.Tutorial.Instructions;

public enum WaitForKorvCreationTypes
{
    KorvuRevealed = 0, KorvTraitsViewed = 1, KorvPowersViewed = 2,
    RewardSequenceClosed = 3
}

public sealed class WaitForKorvCreationAction : Instruction
{
    public WaitForKorvCreationTypes actionToWaitFor;

    public override void OnInstructionStart()
    {
        // Listening starts with the step, so an event raised earlier does not count.
        switch (actionToWaitFor)
        {
            case WaitForKorvCreationTypes.KorvuRevealed: CompleteOnEvent<KorvuRevealedEvent>(); break;
            case WaitForKorvCreationTypes.KorvTraitsViewed: CompleteOnEvent<TraitsViewedEvent>(); break;
            case WaitForKorvCreationTypes.KorvPowersViewed: CompleteOnEvent<KorvPowersViewedEvent>(); break;
            case WaitForKorvCreationTypes.RewardSequenceClosed: CompleteOnEvent<CloseRewardSequenceEvent>(); break;
        }
    }
}

public sealed class WaitForDisciplineSelection : Instruction
{
    public override void OnInstructionStart() => CompleteOnEvent<DisciplineSelectionFinishedEvent>();
}

/// <summary>Shows or hides a button on the screen where the player creates a Korvu.</summary>
public sealed class SetObjectActiveInstruction : Instruction
{
    public enum AvailableObjects { PowersPageNextButton = 0, DisciplineSelectNextButton = 1 }

    public AvailableObjects availableObjects;
    public bool active;

    public override void OnInstructionStart()
    {
        var anchor = availableObjects == AvailableObjects.PowersPageNextButton
            ? KorvCreationAnchors.PowersPageNextButton : KorvCreationAnchors.DisciplineSelectNextButton;
        if (AnchorRegistry.TryGetAnchorMarker(anchor, out var marker))
        {
            // The marker is on a child of the button, so the parent must be switched to affect the
            // whole button.
            var button = marker.Object.Parent!;
            button.SetActive(active);
        }
        else
            Log.Error($"The gameobject linked to {availableObjects}");
        CompleteInstruction();
    }
}
