using Korvu.Game.Cards.Faces;
using Korvu.Game.DebugMenu;
using Korvu.Records.Content;

namespace Korvu.Cards;

/// <summary>
/// Paints the faces of all cards. Each face is a texture that belongs to the code that requested it. Numbers that
/// change in a match are drawn separately. Faces are painted one after the other on another thread, so that the game
/// never waits.
/// </summary>
public sealed class CardRenderer : Component
{
    static CardRenderer? instance;

    // Not static. Otherwise a game that was closed while it was painting would block the painting in the next game.
    readonly SemaphoreSlim semaphoreSlim = new(1, 1);
    readonly Dictionary<(string Name, int CardSetID), Task<Texture>> sprites = [];
    readonly Dictionary<(int, OverrideFrame), Task<Texture>> glows = [];
    readonly Dictionary<(CardID, string Name, bool WithNumbers, bool IsPartlyCovered), Task<Texture>> shortFaces = [];

    /// <summary>The only instance. It is created at first use.</summary>
    public static CardRenderer Instance
    {
        get
        {
            if (instance.IsAlive())
                return instance;
            var rendererObject = new SceneObject("Card Renderer");
            rendererObject.KeepAcrossScenes();
            return instance = rendererObject.Add<CardRenderer>();
        }
    }

    /// <summary>Raised when all card views have to render again.</summary>
    public event Action? ReRenderAction;

    /// <summary>
    /// How often <see cref="ReRenderAction"/> has been raised, for views that were hidden at that time.
    /// </summary>
    internal int ReRenderCount { get; private set; }

    /// <summary>Returned for a face whose request was cancelled while it was being painted.</summary>
    public Texture canceledReturn { get; } = Texture.Paint("Cancelled Face", 1, 1, _ => { });

    /// <summary>Paints a card. If the request is cancelled while it waits, the task is cancelled.</summary>
    public async Task<Texture> GenerateCard(CardID cardId, RenderType renderType, CancellationToken cancellationToken,
        OverrideFrame overrideFrame = OverrideFrame.None, CardQuality cardQuality = CardQuality.Low,
        RuntimeCard? runtimeOverride = null)
    {
        await semaphoreSlim.WaitAsync(cancellationToken);
        try
        {
            if (cancellationToken.IsCancellationRequested)
                return canceledReturn;
            var face = CreateCardFace(cardId, overrideFrame, runtimeOverride);
            return await Task.Run(() => FacePainter.Paint(face, renderType, cardQuality), CancellationToken.None);
        }
        finally
        {
            semaphoreSlim.Release();
        }
    }

    /// <summary>Loads a figure in the colours of a card set. Returns null if there is no name.</summary>
    public async Task<Texture?> AsyncLoadSprite(string? spriteName, int cardSetID = 0)
    {
        if (string.IsNullOrEmpty(spriteName))
            return null;
        if (!sprites.TryGetValue((spriteName, cardSetID), out var sprite)
            || sprite is { IsCompletedSuccessfully: true, Result.IsDisposed: true })
        {
            var look = GameTables.Shipped.CardSetLooks[cardSetID];
            sprites[(spriteName, cardSetID)] = sprite = Task.Run(() => FacePainter.PaintFigure(spriteName, look));
        }
        return await sprite;
    }

    /// <summary>The glowing outline of a fighter on the board, in white, to be coloured.</summary>
    public Task<Texture> LoadGlow(CardID cardId, OverrideFrame frame)
    {
        if (!glows.TryGetValue((cardId.id, frame), out var glow)
            || glow is { IsCompletedSuccessfully: true, Result.IsDisposed: true })
        {
            var face = CreateCardFace(cardId) with { Frame = frame };
            glows[(cardId.id, frame)] = glow = Task.Run(() => FacePainter.PaintGlow(face));
        }
        return glow;
    }

    /// <summary>
    /// The face of a card without its description. It is cached until nobody shows it and
    /// <see cref="UnloadAllRenders"/> is called. Cards in a match use it without numbers, because those can change.
    /// </summary>
    internal Task<Texture> LoadShortFace(CardID cardId, bool withNumbers = true, bool isPartlyCovered = false)
    {
        // The name is part of the key because it depends on the language.
        var key = (cardId, KorvuStringGenerator.GetCardName(cardId.id), withNumbers, isPartlyCovered);
        if (!shortFaces.TryGetValue(key, out var texture)
            || texture is { IsCompletedSuccessfully: true, Result.IsDisposed: true })
        {
            var card = CardService.instance.GetRequiredUICardData(cardId);
            var face = withNumbers ? new ShortFace(CreateCardFace(cardId), card.ManaCost, card.Attack, card.Life)
                : new ShortFace(CreateCardFace(cardId)) { IsPartlyCovered = isPartlyCovered };
            shortFaces[key] = texture = Task.Run(() => FacePainter.PaintShortFace(face));
        }
        return texture;
    }

    /// <summary>Unloads the faces and figures that nobody shows any more.</summary>
    public Task UnloadAllRenders()
    {
        Textures.UnloadUnused();
        return Task.CompletedTask;
    }

    /// <summary>Renders all cards again, for example in a new language.</summary>
    public async Task ReRenderAllCards()
    {
        await UnloadAllRenders();
        ReRenderCount++;
        ReRenderAction?.Invoke();
    }

    /// <summary>Collects the data for a face. A card in a match has its own keywords and abilities.</summary>
    internal static CardFace CreateCardFace(CardID cardId, OverrideFrame frame = OverrideFrame.None,
        RuntimeCard? runtimeCard = null)
    {
        var card = CardService.instance.GetRequiredUICardData(cardId);
        if (card.Type?.cardTypeEnum is not (CardTypesEnum.Fighter or CardTypesEnum.Weapon or CardTypesEnum.Spell))
            Log.Info("Card Type Wrong.");
        var hasText = !string.IsNullOrWhiteSpace(card.BodyText) && runtimeCard is not { runtimeAbilities.Count: 0 };
        return new CardFace
        {
            CardId = cardId.id,
            Look = GameTables.Shipped.CardSetLooks[card.Card.cardSetID],
            Type = card.Type?.cardTypeEnum ?? CardTypesEnum.None,
            Rarity = card.Rarity?.rarityType ?? CardRarityEnum.None,
            IsGold = cardId.isGold,
            IsDiscipline = card.Set?.type == "Discipline",
            Family = card.Set?.type ?? "",
            Figure = card.ImageString.Length > 0 ? card.ImageString : card.backgroundString,
            Name = KorvuStringGenerator.GetCardName(cardId.id, runtimeCard),
            Description = hasText ? KorvuStringGenerator.GetCardDesc(cardId.id, runtimeCard) : "",
            Keywords = [.. GetKeywords(card, runtimeCard)
                .Select(keyword => (KorvuStringGenerator.GetPassiveName(keyword.currentId), keyword.cardPassiveType))],
            Frame = frame,
            ShowsId = Service.TryGet<DebugService>().OrNull() is { debugMode: true },
        };
    }

    /// <summary>
    /// The keywords of a card without duplicates. The states Stun and Sleep are missing, because they are not in the
    /// table of keywords.
    /// </summary>
    static IEnumerable<Passive> GetKeywords(UI_CardData card, RuntimeCard? runtimeCard) => runtimeCard is null
        ? card.Keywords
        : runtimeCard.GetPassivesIds().Distinct()
            .Select(id => CardService.instance.m_cardPassives.keywords.Find(row => row.currentId == id))
            .OfType<Passive>();
}
