namespace GameCore;

/// <summary>The kinds of things that lie on a board's cells. Levels store the values; the names are those of the settings records.</summary>
public enum AttributeType
{
    None = 0,
    PureColor = 1,
    BangPowerup = 2,
    Block = 3,
    Void = 4,
    Chain = 5,
    Target = 6,
    Rainbow = 7,
    Faller = 8,
    Stone = 9,
    Shell = 10,
    DeathClock = 11,
    Teleport = 12,
    Box = 13,
    Glass = 14,
    AddTurns = 15,
    Goo = 16,
    Elevator = 17,
    Statue = 18,
    Wall = 19,
    Garden = 20,
    Fireworks = 21,
    Butterfly = 22,
    Roller = 23,
    Ice = 24,
    FallerCatcher = 25,
    Spawner = 26,
    Basket = 27,
    PhysicalVoid = 28,
    Firefly = 29,
    ButterflySpawner = 30,
    ButterflyCatcher = 31,
    FestivalBox = 32,
    MysteryBox = 33,
    GooJar = 34,
    Ivy = 35,
    IvyUpper = 36,
    Mushroom = 37,
    BoomBox = 38,
    EventAttribute = 39,
    Honeycombs = 40,
    Blanket = 41,
    Origami = 42,
    Sunflower = 43,
    Bushes = 44,
    Canary = 45,
    Vial = 46,
    Tile = 47,
    TargetCart = 48,
    Primer = 49,
    Rope = 50,
    FireworkBox = 51,
    Generator = 52,
    BasketWithYarn = 53,
    Compass = 54,
    Refrigerator = 55,
    WizardHat = 56,
    Rabbit = 57,
    Duck = 58,
    Cattail = 59,
    Balloon = 60,
    BalloonRope = 61,
    RubikCube = 62,
    Cake = 63,
}

/// <summary>The colour of a gem, and of everything else that has a gem's colour: its <see cref="Attribute.subtype"/>.</summary>
public enum PureGemColors
{
    Red = 0,
    Green = 1,
    Blue = 2,
    Yellow = 3,
    Orange = 4,
    Magenta = 5,
    Garden = 6,
}

/// <summary>The strength of a power-up: its <see cref="Attribute.subtype"/>.</summary>
public enum BangType
{
    Petard = 0,
    Bomb = 1,
    Rocket = 2,
    Nuke = 3,
}

/// <summary>What lies hidden under an element that holds a prize: its <see cref="Attribute.subtype"/>.</summary>
public enum GroundPrize
{
    None = 0,
    Gold = 1,
    Petard = 2,
    Bomb = 3,
    Rocket = 4,
    Nuke = 5,
}
