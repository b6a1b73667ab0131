namespace Korvu.Game.UI.Widgets;

/// <summary>A text of the table in built letters. It follows the language.</summary>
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

    // Before anybody sees the language that was spoken when it stood here last.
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
