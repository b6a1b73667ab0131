/*
 * Queues a sentence in the dialogue popup and completes when the popup reports that the dialogue
 * has finished.
 */
using Korvu.Game.UI.Alerts;

namespace Korvu.Game.Tutorial.Instructions;

/// <summary>Shows a sentence spoken by Torvik, the player's teacher.</summary>
public sealed class DialogueInstruction : Instruction
{
    public LocID dialogueLocID = 0;

    PNL_DialoguePopup? popup;

    public override void OnInstructionStart() => GlobalCoroutine.StartGlobalCoroutine(Speak());

    IEnumerator Speak()
    {
        // The message about waiting for the server would cover the dialogue.
        while (Service.Get<UIPanelService>().PanelIsActive(General_UIPanelIds.WaitForServer))
            yield return null;
        // The tutorial may have been cancelled during the wait. The step then stays incomplete, so
        // it starts no further step.
        if (!Service.Get<FTUEService>().IsRunning)
            yield break;
        List<LocSubstring> substitutions = dialogueLocID == LocIDs.Tut_Dialogue_Torvik_Welcome_Player_1
            ? [new(GameplayService.PlayerData.DisplayNameAdjusted)] : [];
        popup = Service.Get<UIPanelService>().GetPopup<PNL_DialoguePopup>(Hub_UIPanelIds.DialoguePopup);
        popup.OnDialogueFinished += CompleteInstruction;
        popup.QueueDialogue(new(dialogueLocID, substitutions));
    }

    public override void OnInstructionComplete()
    {
        // The popup serves later dialogues too, and without this their end would complete this
        // step again.
        if (popup is not null)
            popup.OnDialogueFinished -= CompleteInstruction;
    }
}
