namespace Korvu.Engine.Text;

/// <summary>
/// Gives several texts the same size, for example on the buttons of a row. If one text has to shrink, all texts in the
/// group shrink.
/// </summary>
public sealed class TextSizeGroup : Component
{
    readonly List<TextMesh> texts = [];

    public void Add(TextMesh text)
    {
        texts.Add(text);
        text.SizeGroup = this;
        RequestLayout();
    }

    /// <summary>The largest size at which all texts fit.</summary>
    internal float FindFittingSize()
    {
        var smallest = float.MaxValue;
        foreach (var text in texts)
            if (text.IsAlive())
                smallest = MathF.Min(smallest, text.FindFittingSize());
        return smallest;
    }

    internal void RequestLayout()
    {
        foreach (var text in texts)
            text.RequestLayout();
    }
}
