namespace Korvu.Environment;

/// <summary>The places to fight in; music and ambience are named after them.</summary>
public enum EnvironmentId { Dozid = 0, Island = 1, SnowyMountain = 2, Space = 3, Egypt = 4, Lightning = 5, TorviksBackyard = 6, DozidGarden = 7 }
