using Korvu.Audio;
using Quorvell.Events;
using Input = Quorvell.QVUtils.Input;

namespace Korvu.Game.UI.Alerts;

/// <summary>Shows a dialogue line by line. A tap anywhere on the screen leads to the next line.</summary>
public sealed partial class PNL_DialoguePopup : UIPanel_Popup
{
    readonly Queue<DialogueInfo> queuedDialogue = [];
    bool dialogueRunning;
    int startedDialogueCount;
    Routine? tapRoutine;
    string? playingVoiceName;

    /// <summary>Also raised if the popup is closed before the last line.</summary>
    public event Action? OnDialogueFinished;

    public UILocLabelBase DialogueText { get; set; } = null!;

    public float MinSecondsPerLine { get; set; } = 0.5f;

    /// <summary>Also opens the popup if no dialogue is running.</summary>
    public void QueueDialogue(DialogueInfo _dialogue)
    {
        queuedDialogue.Enqueue(_dialogue);
        if (dialogueRunning)
            return;
        dialogueRunning = true;
        var dialogueNumber = ++startedDialogueCount;
        ShowLine(queuedDialogue.Dequeue());
        ShowPopup(_onClosed: _ =>
        {
            var isThisDialogueRunning = dialogueRunning && dialogueNumber == startedDialogueCount;
            // OnTurnOff usually ends the dialogue, but does not run if the popup is cancelled before it is shown.
            if (isThisDialogueRunning)
                End();
        });
        // OnEnable does not run if the popup is still closing after the previous dialogue.
        if (Object.IsActive)
            ListenForTap();
    }

    protected override void OnEnable()
    {
        if (dialogueRunning)
            ListenForTap();
    }

    protected override void OnTurnOff()
    {
        if (dialogueRunning)
            End();
    }

    void ListenForTap()
    {
        StopRoutine(tapRoutine);
        tapRoutine = StartRoutine(ListenForTapRoutine());
    }

    IEnumerator ListenForTapRoutine()
    {
        yield return Wait.Seconds(MinSecondsPerLine);
        while (!Input.WantsToContinue)
            yield return null;
        ShowNextLineOrEnd();
        EventManager.Fire(this, new Au_Skip());
    }

    void ShowNextLineOrEnd()
    {
        if (queuedDialogue.TryDequeue(out var nextLine))
        {
            ShowLine(nextLine);
            ListenForTap();
            return;
        }
        // If dialogueRunning were still true, closing the popup would also call End.
        dialogueRunning = false;
        UI_ClosePopup_Confirm();
        End();
    }

    void End()
    {
        dialogueRunning = false;
        StopRoutine(tapRoutine);
        queuedDialogue.Clear();
        OnDialogueFinished?.Invoke();
    }

    void ShowLine(DialogueInfo line)
    {
        DialogueText.TextState = TextStates.FadingIn;
        DialogueText.Set(line.dialogueLocID, line.subStrings?.ToArray());
        if (playingVoiceName is not null)
            World.Audio.Stop(playingVoiceName);
        playingVoiceName = FTUEIDFinder.GetFTUEID(line.dialogueLocID);
        if (playingVoiceName is not null)
            World.Audio.Play(playingVoiceName);
    }
}
