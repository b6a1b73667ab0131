namespace Korvu.Records.Tables;

/// <summary>The creature of a computer opponent. Each trait value is the name of a trait card set.</summary>
public class KorvuAIData
{
    public string Name { get; init; } = "";
    public string Discipline { get; init; } = "";
    public int DisciplineId { get; init; }
    public string Power { get; init; } = "";
    public int PowerId { get; init; }
    public int KorvuId { get; set; }
    public string Accessory { get; init; } = "";
    public string Clothes { get; init; } = "";
    public string Eyes { get; init; } = "";
    public string Fur { get; init; } = "";
    public string Headwear { get; init; } = "";
    public string Mouth { get; init; } = "";
}
