/*
 * Generate walks through a range of card IDs, draws the cards on a CardPage, and saves PNG files
 * and Report.txt in one folder. FindOrReport decides whether a card can be drawn and otherwise
 * reports the reason; RenderVariants, RenderSingle or AddToPage then lays it out. They share the
 * report and a single page, which is cleared for each new picture. The public options must be set
 * before Generate is called. Destroying the component during the loop ends the run without
 * Report.txt.
 */
using System.Globalization;
using System.Text;
using Korvu.Game.Developer;
using SkiaSharp;

namespace Korvu.Cards;

/// <summary>
/// Saves pictures of a range of cards, and reports missing cards and texts that are too long. Create a new instance for
/// each run.
/// </summary>
public sealed class CardRenderDebug : Component
{
    const int CardsPerPage = 10;

    readonly StringBuilder report = new();
    CardPage page = null!;
    int cardsOnPage;
    string folder = "";

    /// <summary>
    /// goldCard has no effect on Variant, which shows its own choice of cards. guardianCard picks
    /// the frame only for board cards on a Multi page.
    /// </summary>
    public bool goldCard, guardianCard, renderMissingArt;

    public bool boardCard;

    /// <summary>
    /// A text is reported as soon as its length reaches the limit: 20 characters at a limit of 20
    /// count as too long.
    /// </summary>
    public int descCharacterLimit = 1000, nameCharacterLimit = 1000;

    /// <summary>-1 when all cards have been rendered.</summary>
    public float cardsRemaining { get; private set; }

    public async Task Generate(int minCard, int maxCard, CardRenderDebugType generationType, string? filePath = null)
    {
        folder = filePath
            ?? Path.Combine(System.Environment.GetFolderPath(System.Environment.SpecialFolder.DesktopDirectory),
                $"KorvuCards({generationType})({minCard}-{maxCard}){GetTimestamp()}");
        Directory.CreateDirectory(folder);
        report.Append($"{generationType} Report. CardID {minCard} to {maxCard}\n");
        page = generationType == CardRenderDebugType.Single ? new CardPage(Object, 1080, 1920)
            : new CardPage(Object, 1920, 1080);
        // With boardCard, only fighters would be rendered, but Variant renders cards of every type.
        if (generationType == CardRenderDebugType.Variant)
            boardCard = false;
        for (var id = minCard; id <= maxCard; id++)
        {
            // The current card is included, so a range from 1 to 10 counts from 10 down to 1.
            cardsRemaining = maxCard - id + 1;
            if (generationType == CardRenderDebugType.Multi)
                await AddToPage(id);
            else if (FindOrReport(id) is { } card)
                await (generationType == CardRenderDebugType.Variant ? RenderVariants(id, card)
                    : RenderSingle(id, card));
            if (!this.IsAlive())
                return;
        }
        // Only AddToPage raises cardsOnPage, so this saves the last, partly filled Multi page.
        if (cardsOnPage > 0)
            Save($"{maxCard + 1 - cardsOnPage}-{maxCard}", CardRenderDebugType.Multi);

        cardsRemaining = -1;
        await CardRenderer.Instance.UnloadAllRenders();
        report.Append($"\n\nReport Saved {GetTimestamp()}");
        File.WriteAllText(Path.Combine(folder, "Report.txt"), report.ToString());
    }

    /// <summary>
    /// Usable as soon as the call to Generate has returned its task, because the page is created
    /// before the first await. The picture belongs to this component and is disposed with it.
    /// </summary>
    public RenderTexture GetRenderTexture() => page.Picture;

    protected override void OnDestroy() => page?.Picture.Dispose();

    /// <summary>
    /// In the board row, i / 2 - 1 runs through the frame values -1 to 2, and odd numbers are gold:
    /// i = 5 draws frame 1 in gold at X = 134 + 236 * 5 = 1314.
    /// </summary>
    async Task RenderVariants(int id, UI_CardData card)
    {
        page.Clear();
        page.AddText($"Card ID: {id} - {card.Name}", size: 44, new(960, 45));
        foreach (var language in Enum.GetValues<LocLanguages>())
        {
            LocManager.SetLanguage(language);
            await page.AddHandCard(new CardID(id, _isGold: false), new(200 + 380 * (int)language, 350), width: 360);
        }
        // The language setting outlasts this page, so English returns before the report reads the
        // card's texts.
        LocManager.SetLanguage(LocLanguages.English);
        // A fighter also appears on the board, with each of the four frames in standard and in gold.
        if (card.Type?.cardTypeEnum == CardTypesEnum.Fighter)
            for (var i = 0; i < 8; i++)
                await page.AddBoardCard(card, isGold: i % 2 == 1, (OverrideFrame)(i / 2 - 1),
                    new(134 + 236 * i, 850), width: 190);
        Save($"{id}", CardRenderDebugType.Variant);
        ReportGeneratedCard(id, card);
    }

    async Task RenderSingle(int id, UI_CardData card)
    {
        page.Clear();
        await page.AddHandCard(new CardID(id, goldCard), new(540, 960), width: 1000, CardQuality.Ultra);
        Save($"{id}", CardRenderDebugType.Single);
        ReportGeneratedCard(id, card);
    }

    async Task AddToPage(int id)
    {
        if (cardsOnPage == 0)
            page.Clear();
        // The page has five columns and two rows. With cardsOnPage = 7, the column is 2 and the
        // row 1, counted from 0, which gives (960, 800).
        var center = new SKPoint(192 + 384 * (cardsOnPage % 5), 270 + 530 * (cardsOnPage / 5));
        // Null covers missing and refused cards alike, so IsMissing is asked again below. Only a
        // drawn card or a MISSING label uses up a place on the page.
        if (FindOrReport(id) is { } card)
        {
            if (boardCard)
                await page.AddBoardCard(card, goldCard,
                    guardianCard ? OverrideFrame.Guardian : OverrideFrame.None, center, width: 350);
            else
                await page.AddHandCard(new CardID(id, goldCard), center, width: 348);
            page.AddText($"{id}", size: 30, new(center.X, center.Y + 256));
            ReportGeneratedCard(id, card);
        }
        else if (IsMissing(id) && renderMissingArt)
            page.AddText($"{id} MISSING", size: 44, center);
        else
            return;
        cardsOnPage++;
        if (cardsOnPage < CardsPerPage)
            return;
        Save($"{id - CardsPerPage + 1}-{id}", CardRenderDebugType.Multi);
        cardsOnPage = 0;
    }

    /// <summary>
    /// Returns null, after adding the reason to the report, if the card is missing, has no art, or
    /// is no fighter although boardCard is set. renderMissingArt lifts only the demand for art.
    /// </summary>
    UI_CardData? FindOrReport(int id)
    {
        if (IsMissing(id))
        {
            AddReportLine(id, " - MISSING");
            return null;
        }
        var card = CardService.instance.GetUICardData(new CardID(id, _isGold: false))!;
        // For a weapon, a background alone doesn't count as art.
        var hasArt = card.ImageString.Length > 0
            || (card.Type?.cardTypeEnum != CardTypesEnum.Weapon && card.backgroundString.Length > 0);
        if (!hasArt && !renderMissingArt)
            AddReportLine(id, " - Art Missing");
        else if (boardCard && card.Type?.cardTypeEnum != CardTypesEnum.Fighter)
            AddReportLine(id,
                $" - {card.Type?.name} Does Not Support Board{(guardianCard ? " or Guardian" : "")} Frame");
        else
            return card;
        return null;
    }

    static bool IsMissing(int id) =>
        CardService.instance.catalogCards.GetFullCatalogCard(new CardID(id, _isGold: false)) is null;

    void ReportGeneratedCard(int id, UI_CardData card)
    {
        var name = KorvuStringGenerator.GetCardName(id);
        var body = card.BodyText.Length == 0 ? "" : KorvuStringGenerator.GetCardDesc(id);
        var problems = "";
        if (!boardCard && name.Length >= nameCharacterLimit)
            problems += $" Name text over character limit {name.Length}/{nameCharacterLimit}";
        if (!boardCard && body.Length >= descCharacterLimit)
            problems += $" Body text over character limit {body.Length}/{descCharacterLimit}";
        AddReportLine(id, problems.Length == 0 ? " - Generated" : " -" + problems);
    }

    void AddReportLine(int id, string result) => report.Append($"\nCard ID: {id}{result}");

    void Save(string name, CardRenderDebugType type) => page.Save(Path.Combine(folder, $"{name}-{type}.png"));

    /// <summary>
    /// The hyphens stand where a time would have colons, because the result becomes part of a
    /// folder name. The invariant culture guarantees AM or PM, which some cultures leave empty.
    /// </summary>
    static string GetTimestamp() => DateTime.Now.ToString("(d-M hh-mm-tt)", CultureInfo.InvariantCulture);
}
