namespace Quorvell.UIPanels;

/// <summary>One request to show a popup.</summary>
public sealed class PopupSettings
{
    /// <summary>Null before the popup is requested and after the player has answered.</summary>
    public TaskCompletionSource<string>? PopupCompletionSource { get; set; }

    /// <summary>Null for the popup's default title.</summary>
    public LocStruct? TitleLocStruct { get; set; }

    public LocStruct? BodyTextLocStruct { get; set; }

    public Action<UIPanel>? OnShown { get; set; }

    internal bool IsCancelled => PopupCompletionSource is { Task.IsCanceled: true };

    /// <param name="result">How the popup was closed, such as <see cref="UIPanel.PopupResult_Confirm"/>.</param>
    internal void ReportResult(string result)
    {
        PopupCompletionSource?.TrySetResult(result);
        PopupCompletionSource = null;
    }
}
