namespace Korvu.Game.UI.Widgets;

/// <summary>A text from the table in large decorated letters. It follows the language.</summary>
public sealed class BigWord : Component
{
    LocID text = 0;
    LocLanguages shownIn;

    internal Func<string, Proclamation> Letters { get; set; } = static word => new Proclamation(word);

    internal void Set(LocID _text, Func<string, Proclamation> letters)
    {
        Letters = letters;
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
        if (text != 0 && shownIn != LocManager.CurrentLanguage)
            Show();
    }

    void Show()
    {
        shownIn = LocManager.CurrentLanguage;
        Get<Painting>()!.Artwork = Letters(KorvuStringGenerator.GetLocID(text));
    }
}
