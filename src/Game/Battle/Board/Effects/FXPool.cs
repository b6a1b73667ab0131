namespace Korvu.FX;

/// <summary>Copies of an effect that are used in turn.</summary>
public sealed class FXPool(Template template, int poolSize = 10)
{
    public string fXType => template.Name;

    /// <summary>The index of the copy that was used last.</summary>
    public int currentIndex;

    public Template Template => template;

    public FXPoolObject?[] objects = new FXPoolObject?[poolSize];
}
