namespace Korvu.FX;

/// <summary>Every effect of a match.</summary>
static class FXTemplates
{
    public static List<FXPool> Pools { get; } = [];
}
