namespace Korvu.Engine.Text;

/// <summary>Keeps several texts at the same font size: if one has to shrink to fit, all of them shrink.</summary>
public sealed class FontSizeGroup : Component
{
    readonly List<TextMesh> texts = [];

    public void Add(TextMesh text)
    {
        texts.Add(text);
        text.FontSizeGroup = this;
        RequestLayout();
    }

    internal float FindCommonFontSize()
    {
        var smallestFontSize = float.MaxValue;
        foreach (var text in texts)
            if (text.IsAlive())
                smallestFontSize = MathF.Min(smallestFontSize, text.FindFittingFontSize());
        return smallestFontSize;
    }

    internal void RequestLayout()
    {
        foreach (var text in texts)
            text.RequestLayout();
    }
}
