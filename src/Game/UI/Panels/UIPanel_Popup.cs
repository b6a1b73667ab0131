/*
 * Fills the title and body labels of a popup from the settings of each request. The SetTitle and
 * SetBodyText overloads write to CurrentPopupSettings and return the popup, so calls can be
 * chained before it is shown. ApplyPopupSettings later copies the texts to the labels. Init must
 * run before that, because it saves the labels' own texts as defaults.
 */
namespace Quorvell.UIPanels;

/// <summary>A popup with a title and a text, which can be different each time.</summary>
public class UIPanel_Popup : UIPanel
{
    LocID defaultPopupTitleLocId = 0, defaultPopupBodyTextLocId = 0;

    public UILocLabelBase? PopupTitle { get; set; }

    public UILocLabelBase? PopupBodyText { get; set; }

    public UIPanel_Popup SetTitle(LocID _locId) => SetTitle(new LocStruct(_locId));

    public UIPanel_Popup SetTitle(int _locIdHash) => SetTitle(new LocStruct(_locIdHash));

    public UIPanel_Popup SetTitle(LocStruct _locStruct)
    {
        CurrentPopupSettings.TitleLocStruct = _locStruct;
        return this;
    }

    public UIPanel_Popup SetBodyText(LocID _locId, LocSubstring[]? _substituteStrings = null) =>
        SetBodyText(new LocStruct(_locId, _substituteStrings));

    public UIPanel_Popup SetBodyText(int _locIdHash, LocSubstring[]? _substituteStrings = null) =>
        SetBodyText(new LocStruct(_locIdHash, _substituteStrings));

    public UIPanel_Popup SetBodyText(LocStruct _locstruct)
    {
        CurrentPopupSettings.BodyTextLocStruct = _locstruct;
        return this;
    }

    public void ShowPopup(
        LocStruct _titleTextLocStruct, LocStruct _bodyTextLocStruct, Action<string>? _onClosed = null,
        bool _clearQueue = false)
    {
        SetTitle(_titleTextLocStruct);
        SetBodyText(_bodyTextLocStruct);
        ShowPopup(_onClosed, _clearQueue);
    }

    public override void Init()
    {
        base.Init();
        // Read before any request changes the label. Without a label the default is 0.
        defaultPopupTitleLocId = PopupTitle?.AssignedLocID ?? 0;
        defaultPopupBodyTextLocId = PopupBodyText?.AssignedLocID ?? 0;
    }

    public override void ApplyPopupSettings(PopupSettings _settings)
    {
        ApplyText(_settings.TitleLocStruct, PopupTitle, defaultPopupTitleLocId, "popupTitle");
        ApplyText(_settings.BodyTextLocStruct, PopupBodyText, defaultPopupBodyTextLocId, "popupBodyText");
    }

    void ApplyText(LocStruct? requestedText, UILocLabelBase? label, LocID defaultTextId, string fieldName)
    {
        // A missing text or id 0 means the default, which also replaces the text left by an
        // earlier request. So a popup without a title label works as long as no title is
        // requested, but a title with a nonzero id throws.
        if (requestedText is not { locId.locId: not 0 } text)
            label?.Set(defaultTextId);
        else if (label is null)
            throw new InvalidOperationException($"Field '{fieldName}' has not been assigned on popup '{Object.Name}'");
        else
            label.Set(text);
    }
}
