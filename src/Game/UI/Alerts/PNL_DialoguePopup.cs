using Korvu.Audio;
using Quorvell.Events;
using Input = Quorvell.QVUtils.Input;

namespace Korvu.Game.UI.Alerts;

/// <summary>Shows a dialogue line by line. A tap leads to the next line.</summary>
public sealed partial class PNL_DialoguePopup : UIPanel_Popup
{
    readonly Queue<DialogueInfo> queuedDialogue = [];
    bool dialogueRunning;
    int startedDialogueCount;
    Routine? tapRoutine;
    string? playingVoice;

    /// <summary>Raised after the last line, or when the popup is closed earlier.</summary>
    public event Action? OnDialogueFinished;

    public UILocLabelBase DialogueText { get; set; } = null!;

    /// <summary>How long, in seconds, a new line ignores taps.</summary>
    public float SkipDelay { get; set; } = 0.5f;

    /// <summary>Adds a line. The first one opens the popup.</summary>
    public void QueueDialogue(DialogueInfo _dialogue)
    {
        queuedDialogue.Enqueue(_dialogue);
        if (dialogueRunning)
            return;
        dialogueRunning = true;
        var dialogueNumber = ++startedDialogueCount;
        ShowLine(queuedDialogue.Dequeue());
        ShowPopup(_ =>
        {
            // OnTurnOff does not run if the popup is cancelled before it is shown.
            if (dialogueRunning && dialogueNumber == startedDialogueCount)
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
        // Other code can close the popup before the last line.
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
        yield return Wait.Seconds(SkipDelay);
        while (!Input.WantsToContinue)
            yield return null;
        ShowNextLineOrEnd();
        EventManager.Fire(this, new Au_Skip());
    }

    void ShowNextLineOrEnd()
    {
        if (queuedDialogue.TryDequeue(out var next))
        {
            ShowLine(next);
            ListenForTap();
            return;
        }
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
        if (playingVoice is not null)
            World.Audio.Stop(playingVoice);
        playingVoice = FTUEIDFinder.GetFTUEID(line.dialogueLocID);
        if (playingVoice is not null)
            World.Audio.Play(playingVoice);
    }
}
