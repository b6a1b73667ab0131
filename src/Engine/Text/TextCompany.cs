namespace Korvu.Engine.Text;

/// <summary>Texts side by side that shrink together, so that no word looks less important for being long.</summary>
public sealed class TextCompany : Component
{
    readonly List<TextMesh> texts = [];

    public void Add(TextMesh text)
    {
        texts.Add(text);
        text.Company = this;
        SetAnew();
    }

    /// <summary>The size at which each of them fits.</summary>
    internal float FittingSize()
    {
        var smallest = float.MaxValue;
        foreach (var text in texts)
            if (text.IsAlive())
                smallest = MathF.Min(smallest, text.FittingSize());
        return smallest;
    }

    internal void SetAnew()
    {
        foreach (var text in texts)
            text.SetAnew();
    }
}
