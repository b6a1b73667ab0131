namespace Quorvell.UIPanels;

/// <summary>One request to show a popup: its texts, and the task that waits for the player's answer.</summary>
public sealed class PopupSettings
{
    /// <summary>Completes when the player answers. Null before the popup is requested and after the answer.</summary>
    public TaskCompletionSource<string>? PopupCompletionSource { get; set; }

    /// <summary>Null to show the popup's default title.</summary>
    public LocStruct? TitleLocStruct { get; set; }

    public LocStruct? BodyTextLocStruct { get; set; }

    public Action<UIPanel>? OnShown { get; set; }

    internal bool IsCancelled => PopupCompletionSource is { Task.IsCanceled: true };

    internal void Answer(string result)
    {
        PopupCompletionSource?.TrySetResult(result);
        PopupCompletionSource = null;
    }
}
