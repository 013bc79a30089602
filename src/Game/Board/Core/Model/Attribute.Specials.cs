/*
 * Gives typed access to the one text in special: a getter parses it anew, a setter encodes the
 * value and replaces the whole text. The properties share that text with SpecialInt, SpecialBool
 * and SpecialDirection, so writing through one overwrites what another wrote. Which of them fits
 * depends on the element's type, and nothing here checks that.
 */
using Engine;

namespace GameCore;

/// <summary>The settings that kinds write into <see cref="special"/>. Each reading makes a new record: to change one, set it again.</summary>
partial class Attribute
{
    /// <summary>
    /// The answer of TryParse is dropped here and in the getters below: the caller gets whatever it
    /// left in info, even when the text didn't parse.
    /// </summary>
    public TeleportInfo SpecialTeleport { get { TeleportInfo.TryParse(special, out var info); return info; } set => special = value.Encode(); }
    public GeneratorInfo SpecialGenerator { get { GeneratorInfo.TryParse(special, out var info); return info; } set => special = value.Encode(); }
    public BalloonInfo SpecialBalloon { get { BalloonInfo.TryParse(special, out var info); return info; } set => special = value.Encode(); }
    public CakeInfo SpecialCake { get { CakeInfo.TryParse(special, out var info); return info; } set => special = value.Encode(); }
    public RollerInfo SpecialRoller { get { RollerInfo.TryParse(special, out var info); return info; } set => special = value.Encode(); }
    public BoomboxInfo SpecialBoombox { get { BoomboxInfo.TryParse(special, out var info); return info; } set => special = value.Encode(); }
    public DuckInfo SpecialDuck { get { DuckInfo.TryParse(special, out var info); return info; } set => special = value.Encode(); }
    public TargetCartInfo SpecialTargetCart { get { TargetCartInfo.TryParse(special, out var info); return info; } set => special = value.Encode(); }
    public RefrigeratorInfo SpecialRefrigerator { get { RefrigeratorInfo.TryParse(special, out var info); return info; } set => special = value.Encode(); }

    public BlanketInfo SpecialBlanket
    {
        get { BlanketInfo.TryParse(special, out var info); return info; }
        set
        {
            // Stored first, because the log line below reads special back.
            special = value.Encode();
            EngineLog.Info($"BLANKET INFO LOG: Special after incode: [{special}]");
        }
    }
}
