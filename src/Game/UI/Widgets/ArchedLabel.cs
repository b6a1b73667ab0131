namespace Korvu.Game.UI.Widgets;

/// <summary>A text in the player's language, in large decorated letters that form an arch (except in Hindi).</summary>
public sealed class ArchedLabel : Component
{
    LocID textId = 0;
    LocLanguages shownLanguage;

    internal Func<string, ArchedWord> CreateArtwork { get; set; } = static text => new ArchedWord(text);

    internal void Set(LocID _text, Func<string, ArchedWord> createArtwork)
    {
        CreateArtwork = createArtwork;
        Set(_text);
    }

    public void Set(LocID _text)
    {
        textId = _text;
        Show();
    }

    // The first visible frame must already show the current language.
    protected override void OnEnable() => Update();

    protected override void Update()
    {
        if (textId != 0 && shownLanguage != LocManager.CurrentLanguage)
            Show();
    }

    void Show()
    {
        shownLanguage = LocManager.CurrentLanguage;
        Get<ArtworkImage>()!.Artwork = CreateArtwork(KorvuStringGenerator.GetLocID(textId));
    }
}
