/*
 * Builds its controls in OnCreate, keeps the chosen settings in fields, and runs one
 * CardRenderDebug at a time on a scene object of its own. Generate hands it the settings, shows
 * its page while the cards are drawn, and closes the menu shortly after the end. Update shows the
 * progress in the meantime. The field cardRenderDebugInstantiated marks the current run and links
 * these steps.
 */
using Korvu.Engine.Text;
using Korvu.Game;
using Korvu.Game.DebugMenu;

namespace Korvu.Cards;

/// <summary>A menu in which developers save pictures of cards.</summary>
public sealed class CardRenderDebugMenu : Component
{
    const double SecondsBeforeClosing = 2;

    public int minCardID = 1, maxCardID = 10;
    public bool goldCard, guardian, boardCard, renderMissingArt;
    public int descCharacterLimit = 1000, nameCharacterLimit = 1000;

    UILocLabelTextMesh remainingText = null!;
    RawImage displayImage = null!;
    /// <summary>
    /// Null before the first run and after closing. A finished run stays here, with cardsRemaining
    /// at -1, until the menu closes or another run starts.
    /// </summary>
    CardRenderDebug? cardRenderDebugInstantiated;

    public event Action? Closed;

    public void UI_SetMinCardID(string text) => ReadNumber(text, ref minCardID);

    public void UI_SetMaxCardID(string text) => ReadNumber(text, ref maxCardID);

    public void UI_SetDescCharacterLimit(string text) => ReadNumber(text, ref descCharacterLimit);

    public void UI_SetNameCharacterLimit(string text) => ReadNumber(text, ref nameCharacterLimit);

    public void UI_GenerateVarientPage() => Generate(CardRenderDebugType.Variant).Forget();

    public void UI_GenerateMultiPage() => Generate(CardRenderDebugType.Multi).Forget();

    public void UI_GenerateSinglePerPage() => Generate(CardRenderDebugType.Single).Forget();

    /// <summary>
    /// Also cancels a run in progress, since the generator stops once its object is destroyed.
    /// Clearing the field tells the waiting Generate not to close the menu again. The menu is only
    /// deactivated, so its settings remain.
    /// </summary>
    public void UI_ClosePanel()
    {
        cardRenderDebugInstantiated?.Object.Destroy();
        cardRenderDebugInstantiated = null;
        SetCardIdsVisible(true);
        Object.SetActive(false);
        Closed?.Invoke();
    }

    protected override void OnCreate()
    {
        Object.AddFrame().Area.SetAnchorsAndMargins(default, new(0.36f, 1), left: 20, bottom: 20, right: 0, top: 20);
        var column = Object.AddArea("Choices");
        column.SetAnchorsAndMargins(default, new(0.36f, 1), left: 70, bottom: 60, right: 50, top: 60);
        column.Object.Add<StackLayout>(stack => (stack.StretchesChildren, stack.Spacing) = (true, new(8)));
        AddField("From card", minCardID, UI_SetMinCardID);
        AddField("To card", maxCardID, UI_SetMaxCardID);
        AddField("Longest text", descCharacterLimit, UI_SetDescCharacterLimit);
        AddField("Longest name", nameCharacterLimit, UI_SetNameCharacterLimit);
        AddToggle("Gold", isOn => goldCard = isOn);
        AddToggle("On the board", isOn => boardCard = isOn);
        AddToggle("Guardian", isOn => guardian = isOn);
        AddToggle("Also without a picture", isOn => renderMissingArt = isOn);
        AddButton("All variants", 0, UI_GenerateVarientPage);
        AddButton("Ten to a page", 1, UI_GenerateMultiPage);
        AddButton("One to a page", 2, UI_GenerateSinglePerPage);

        var display = Object.AddArea("Display");
        display.SetAnchorsAndMargins(new(0.36f, 0), Vector2.One, left: 30, bottom: 240, right: 30, top: 20);
        displayImage = new SceneObject("Page", display.Object) { Layer = Layers.UI }.Add<RawImage>();
        displayImage.Enabled = false;
        remainingText = Object.AddText("", TextStyle.Title);
        remainingText.Area.SetAnchorsAndMargins(new(0.36f, 0), new(1, 0), left: 0, bottom: 140, right: 0, top: -220);

        // Four characters allow numbers up to 9999. The start value is set without an event, so it
        // doesn't pass through ReadNumber, and a typed number counts only once it is submitted.
        void AddField(string label, int value, Action<string> onChanged)
        {
            var row = column.Object.AddArea(label);
            row.SizeDelta = new(100, 84);
            row.Object.AddText(label, TextStyle.Body, TextAlignment.Left);
            var field = row.Object.AddTextField(placeholderId: LocIDs.Empty_Loc_String, characterLimit: 4);
            field.Area.SetAnchorsAndMargins(new(0.6f, 0), Vector2.One);
            field.SetTextWithoutEvent(value.ToString());
            field.OnSubmitted += onChanged;
        }

        void AddToggle(string label, Action<bool> onChanged) =>
            column.Object.AddToggle(LocIDs.Empty_Loc_String, onChanged: onChanged)
                .Object.AddText(label, TextStyle.Body, TextAlignment.Left);

        // 0.68 is the middle of the area beside the choices, which spans 0.36 to 1. The indices 0,
        // 1 and 2 give offsets of -390, 0 and 390, which leaves gaps of 20 between the buttons.
        void AddButton(string label, int index, Action onClick)
        {
            Object.AddCustomButton(Tone.Gold, onClick, out var face).Area
                .Place(new(0.68f, 0), new(index * 390 - 390, 24), new(370, Theme.ButtonHeight), new(0.5f, 0));
            face.AddText(label, TextStyle.Button);
        }
    }

    protected override void Update()
    {
        if (cardRenderDebugInstantiated is { } generator)
            remainingText.SetTextDirectly(generator.cardsRemaining < 0 ? "Done" : $"{generator.cardsRemaining} to go");
    }

    async Task Generate(CardRenderDebugType type)
    {
        // Clicks are ignored while a run is in progress.
        if (cardRenderDebugInstantiated is { cardsRemaining: >= 0 })
            return;
        cardRenderDebugInstantiated?.Object.Destroy();
        SetCardIdsVisible(false);
        // The settings are copied here, so later changes in the menu affect only the next run.
        var generator = cardRenderDebugInstantiated = new SceneObject("Card Photographer")
            .Add<CardRenderDebug>(newGenerator =>
            {
                (newGenerator.goldCard, newGenerator.boardCard, newGenerator.guardianCard,
                    newGenerator.renderMissingArt) =
                    (goldCard, boardCard, guardian, renderMissingArt);
                (newGenerator.descCharacterLimit, newGenerator.nameCharacterLimit) =
                    (descCharacterLimit, nameCharacterLimit);
            });
        // Not awaited yet: the call runs up to its first await, by which time the page exists, so
        // its texture can be shown while the cards are being drawn.
        var generationTask = generator.Generate(minCardID, maxCardID, type);
        var picture = generator.GetRenderTexture();
        var displaySize = RectTransform.Of(displayImage.Object.Parent!).Size;
        (displayImage.Texture, displayImage.Enabled) = (picture, true);
        // The smaller factor fits the picture into the display without distortion. A page of 1920
        // x 1080 in an area of 1200 x 800 gets min(0.625, 0.74) and becomes 1200 x 675.
        displayImage.RectTransform.SizeDelta = new Vector2(picture.Width, picture.Height)
            * MathF.Min(displaySize.X / picture.Width, displaySize.Y / picture.Height);
        await generationTask;
        await World.MainThread.DelayInGameTime(SecondsBeforeClosing);
        // During the waits, the menu may have been closed or another run started; this older run
        // must not close it then.
        if (this.IsAlive() && cardRenderDebugInstantiated == generator)
            UI_ClosePanel();
    }

    /// <summary>
    /// Does nothing if there is no DebugService or it has been destroyed.
    /// </summary>
    static void SetCardIdsVisible(bool areVisible)
    {
        if (Service.TryGet<DebugService>().NullIfDestroyed() is { } service)
            service.debugMode = areVisible;
    }

    /// <summary>
    /// Keeps the old number if the text can't be parsed, for example when it is empty.
    /// </summary>
    static void ReadNumber(string text, ref int number)
    {
        if (int.TryParse(text, out var value))
            number = value;
        else
            Log.Error($"\"{text}\" is no number.");
    }
}
