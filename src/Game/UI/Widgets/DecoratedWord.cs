namespace Korvu.Game.UI.Widgets;

/// <summary>A translated text in large decorated letters. It is updated when the language changes.</summary>
public sealed class DecoratedWord : Component
{
    LocID text = 0;
    LocLanguages shownLanguage;

    internal Func<string, ArchedWord> CreateArtwork { get; set; } = static word => new ArchedWord(word);

    internal void Set(LocID _text, Func<string, ArchedWord> createArtwork)
    {
        CreateArtwork = createArtwork;
        Set(_text);
    }

    public void Set(LocID _text)
    {
        text = _text;
        Show();
    }

    // The language may have changed while the object was hidden.
    protected override void OnEnable() => Update();

    protected override void Update()
    {
        if (text != 0 && shownLanguage != LocManager.CurrentLanguage)
            Show();
    }

    void Show()
    {
        shownLanguage = LocManager.CurrentLanguage;
        Get<Painting>()!.Artwork = CreateArtwork(KorvuStringGenerator.GetLocID(text));
    }
}
