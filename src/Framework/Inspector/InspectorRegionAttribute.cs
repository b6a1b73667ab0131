/// <summary>Currently unused.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class InspectorRegionAttribute(string displayLabel = "", int drawOrder = -1,
    int spacesAfterRegion = 3) : Attribute
{
    static readonly char[] NewLineSplitters = ['\n'];

    /// <summary>
    /// Each tab becomes four spaces once, at construction, so the split lines contain no tabs.
    /// </summary>
    public string FullDisplayLabel { get; } = displayLabel.Replace("\t", "    ");

    public string[] DisplayLabelPerLine => FullDisplayLabel.Split(NewLineSplitters);

    /// <summary>
    /// A label with one line break counts 2 and one without counts 1, so the result is never 0.
    /// </summary>
    public int LinesCount => DisplayLabelPerLine.Length;

    public int DrawOrder { get; } = drawOrder;

    public int SpacesAfterRegion { get; } = spacesAfterRegion;
}
