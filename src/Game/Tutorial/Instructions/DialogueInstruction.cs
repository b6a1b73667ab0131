using Korvu.Game.UI.Alerts;

namespace Korvu.Game.Tutorial.Instructions;

/// <summary>Torvik says a line, and the player taps when he has read it.</summary>
public sealed class DialogueInstruction : Instruction
{
    public LocID dialogueLocID = 0;

    PNL_DialoguePopup? popup;

    public override void OnInstructionStart() => GlobalCoroutine.StartGlobalCoroutine(Speak());

    IEnumerator Speak()
    {
        // Nobody can read while the game waits for its server.
        while (Service.Get<UIPanelService>().PanelIsActive(General_UIPanelIds.WaitForServer))
            yield return null;
        // The stage may have ended meanwhile.
        if (!Service.Get<FTUEService>().IsRunning)
            yield break;
        // Only the greeting calls the player by his name.
        List<LocSubstring> substitutions = dialogueLocID == LocIDs.Tut_Dialogue_Torvik_Welcome_Player_1 ? [new(GameplayService.Account.DisplayNameAdjusted)] : [];
        popup = Service.Get<UIPanelService>().GetPopup<PNL_DialoguePopup>(Hub_UIPanelIds.DialoguePopup);
        popup.OnDialogueFinished += CompleteInstruction;
        popup.QueueDialogue(new(dialogueLocID, substitutions));
    }

    public override void OnInstructionComplete()
    {
        if (popup is not null)
            popup.OnDialogueFinished -= CompleteInstruction;
    }
}
