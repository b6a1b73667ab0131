using Korvu.Audio;
using Quorvell.Events;
using Input = Quorvell.QVUtils.Input;

namespace Korvu.Game.UI.Alerts;

/// <summary>Somebody speaks, line by line; the player taps to hear the next one.</summary>
public sealed partial class PNL_DialoguePopup : UIPanel_Popup
{
    readonly Queue<DialogueInfo> queuedDialogue = [];
    bool dialogueRunning;
    int dialogues;
    Routine? listening;
    string? voice;

    /// <summary>Raised when the player has tapped through the last line.</summary>
    public event Action? OnDialogueFinished;

    public UILocLabelBase DialogueText { get; set; } = null!;

    /// <summary>Seconds for which a new line cannot be tapped away.</summary>
    public float SkipDelay { get; set; } = 0.5f;

    /// <summary>Adds a line; the first one opens the popup.</summary>
    public void QueueDialogue(DialogueInfo _dialogue)
    {
        queuedDialogue.Enqueue(_dialogue);
        if (dialogueRunning)
            return;
        dialogueRunning = true;
        var number = ++dialogues;
        ShowLine(queuedDialogue.Dequeue());
        ShowPopup(_ =>
        {
            // Taken back before it was shown.
            if (dialogueRunning && number == dialogues)
                End();
        });
        // It may still be leaving after the dialogue before.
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
        // Closed by someone else: whoever waits for the end of the dialogue must not wait forever.
        if (dialogueRunning)
            End();
    }

    void ListenForTap()
    {
        StopRoutine(listening);
        listening = StartRoutine(ListenForTapRoutine());
    }

    IEnumerator ListenForTapRoutine()
    {
        yield return Wait.Seconds(SkipDelay);
        while (!Input.JustWentOn)
            yield return null;
        NextLine();
        EventManager.Fire(this, new Au_Skip());
    }

    void NextLine()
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
        StopRoutine(listening);
        queuedDialogue.Clear();
        OnDialogueFinished?.Invoke();
    }

    void ShowLine(DialogueInfo line)
    {
        DialogueText.TextState = TextStates.FadingIn;
        DialogueText.Set(line.dialogueLocID, line.subStrings?.ToArray());
        if (voice is not null)
            World.Audio.Stop(voice);
        voice = FTUEIDFinder.GetFTUEID(line.dialogueLocID);
        if (voice is not null)
            World.Audio.Play(voice);
    }
}
