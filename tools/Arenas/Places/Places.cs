namespace Korvu.Arenas;

/// <summary>The places to fight in. To add one, copy the nearest description, change its colours, then its props.</summary>
static partial class Places
{
    public static readonly Dictionary<string, Func<Arena>> All = new()
    {
        ["terrace"] = Terrace,
        ["harbour"] = Harbour,
        ["dojo"] = Dojo,
        ["beach"] = Beach,
        ["theatre"] = Theatre,
        ["snow"] = Snow,
        ["bamboo"] = Bamboo,
        ["kitchen"] = Kitchen,
    };
}
